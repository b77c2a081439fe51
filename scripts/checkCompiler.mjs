import { readFileSync } from 'node:fs';
import babel from '@babel/core';
import { filesToCheck, releaseBuild } from './shippedCode.mjs';

// The React Compiler leaves a function that it can't handle as it is, and a build doesn't say so.
// Such a function makes new objects and callbacks in every render, which restarts effects and
// re-renders its children. This script lists them, for src or for the files it is given.

const HOOK_NAME = /^use[A-Z0-9]/;

const compilers = { ios: compilerOfBuild('ios'), web: compilerOfBuild('web') };
const problems = [...new Set(filesToCheck().flatMap(findProblems))];

if (problems.length > 0) {
  console.error(problems.join('\n'));
  console.error(
    "\nRewrite these so that the React Compiler takes them. Where memoising would be wrong, begin the function with 'use no memo' under a comment that says why.",
  );
  process.exitCode = 1;
}

/** The compiler and its options, as babel.config.js gives them to a release build. */
function compilerOfBuild(platform) {
  const { plugins } = babel.loadOptions({ filename: 'src/any.tsx', ...releaseBuild(platform) });
  const compiler = plugins.find(({ key }) => key === 'react-forget');
  if (!compiler) throw new Error(`The build for ${platform} doesn't run the React Compiler.`);
  return compiler;
}

function findProblems(file) {
  const code = readFileSync(file, 'utf8');
  if (!file.endsWith('.tsx') && !/\buse[A-Z0-9]/.test(code)) return [];

  const { functions, events, directives } = compile(file, code);
  if (directives.some(({ value }) => value.value.startsWith('use no '))) {
    return [`${file}:1: 'use no memo' belongs in a function, not above a whole file`];
  }
  return functions.flatMap((fn) =>
    problemsOf(fn, events).map(({ line, reason }) => `${file}:${line} ${fn.name}: ${reason}`),
  );
}

function compile(file, code) {
  const { visitor, options } = compilers[file.includes('.web.') ? 'web' : 'ios'];
  const events = [];
  const logger = { logEvent: (_file, event) => events.push(event) };
  const source = {};
  // Runs before the compiler, which replaces the functions.
  const describe = (program) => {
    source.functions = describeFunctions(program);
    source.directives = program.node.directives;
  };
  babel.transformSync(code, {
    filename: file,
    configFile: false,
    code: false,
    parserOpts: { plugins: file.endsWith('.tsx') ? ['typescript', 'jsx'] : ['typescript'] },
    plugins: [
      () => ({ visitor: { Program: describe } }),
      [() => ({ visitor }), { ...options, logger }],
    ],
  });
  return { ...source, events };
}

function describeFunctions(program) {
  const functions = new Map();
  program.traverse({
    Function({ node, parent }) {
      functions.set(node, {
        name: (node.id ?? node.key ?? parent.id ?? parent.key)?.name ?? '(anonymous)',
        line: node.loc.start.line,
        // The compiler's events point at the function or at its body.
        places: [node.loc, node.body.loc],
        optOut: node.body.directives?.find(({ value }) => value.value === 'use no memo'),
        callsHook: false,
      });
    },
    CallExpression(call) {
      const { callee } = call.node;
      const caller = functions.get(call.getFunctionParent()?.node);
      const isHook = HOOK_NAME.test(callee.name ?? callee.property?.name ?? '');
      if (caller && isHook) caller.callsHook = true;
    },
  });
  return [...functions.values()];
}

function problemsOf({ line, places, optOut, callsHook }, events) {
  if (optOut) {
    return optOut.leadingComments
      ? []
      : [{ line, reason: "'use no memo' needs a comment above it that says why" }];
  }
  const own = events.filter(({ fnLoc }) => places.includes(fnLoc));
  if (own.length === 0 && callsHook) {
    return [{ line, reason: 'calls a hook, but is not recognised as a component or hook' }];
  }
  return own
    .filter(({ kind }) => kind !== 'CompileSuccess')
    .map(({ detail, reason, data }) => ({
      line: detail?.primaryLocation()?.start?.line ?? line,
      reason: detail?.reason ?? reason ?? data,
    }));
}
