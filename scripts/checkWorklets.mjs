import { readFileSync } from 'node:fs';
import babel from '@babel/core';
import { filesToCheck, releaseBuild } from './shippedCode.mjs';

// On phones a worklet runs on the UI thread, from a text that Babel made of it. Browsers and Jest
// run the original function, so they don't notice when that text needs something the thread lacks.

const MAY_HAVE_WORKLETS = /worklet|react-native-(reanimated|gesture-handler|keyboard-controller)/;
const WORKLET_LIBRARY = /^react-native-(reanimated|worklets|gesture-handler)/;
const TO_JS_THREAD = ['scheduleOnRN', 'runOnJS'];
const UI_GLOBALS =
  `undefined NaN Infinity isFinite isNaN parseFloat parseInt Array Boolean Date Error
  JSON Map Math Number Object RegExp Set String console global globalThis performance
  requestAnimationFrame cancelAnimationFrame setTimeout clearTimeout`.split(/\s+/);

const worklets = filesToCheck()
  .filter((file) => !file.includes('.web.'))
  .flatMap(findWorklets);
const workletNames = new Set(worklets.map(({ name }) => name));
const problems = worklets.flatMap((worklet) =>
  problemsOf(worklet).map((problem) => `${worklet.file}: ${problem}\n  ${worklet.text}`),
);

if (problems.length > 0) {
  console.error(problems.join('\n'));
  process.exitCode = 1;
}

/** Babel turns a worklet into `(function nameFactory({…}) {…})({ initData, ...closure })`. */
function findWorklets(file) {
  const source = readFileSync(file, 'utf8');
  if (!MAY_HAVE_WORKLETS.test(source)) return [];
  const { code } = babel.transformSync(source, { filename: file, ...releaseBuild('ios') });
  const found = [];
  babel.traverse(parse(code), {
    CallExpression(call) {
      if (!call.node.callee.id?.name.endsWith('Factory') || isInGestureOnJs(call)) return;
      const [initData, ...closure] = call.node.arguments[0].properties.map(({ key }) => key.name);
      const [text] = call.scope.getBinding(initData).path.node.init.properties;
      const { scope, parent } = call;
      found.push({ file, name: parent.id?.name, text: text.value.value, closure, scope });
    },
  });
  return found;
}

/** A gesture's callbacks become worklets even if `.runOnJS(true)` keeps them on the JS thread. */
function isInGestureOnJs(worklet) {
  let chain = worklet.parentPath;
  while (chain.key === 'object' || chain.key === 'callee') chain = chain.parentPath;
  for (let link = chain.node; link?.callee; link = link.callee.object) {
    if (link.callee.property?.name === 'runOnJS') return link.arguments[0].value === true;
  }
  return false;
}

function problemsOf({ text, closure, scope }) {
  const found = new Set();
  babel.traverse(parse(text), {
    ReferencedIdentifier(use) {
      const { name } = use.node;
      if (!use.scope.getBinding(name)) {
        if (closure.includes(name)) {
          found.add(`a default parameter reads ${name} before the closure is unpacked`);
        } else if (!UI_GLOBALS.includes(name)) found.add(`the UI thread has no global ${name}`);
      } else if (closure.includes(name) && needsJsThread(use, scope.getBinding(name))) {
        // The React Compiler moves callbacks out of a worklet, under such names.
        const what = name.startsWith('_temp') ? `the callback ${name}` : name;
        found.add(`${what} is not a worklet; if it is yours, begin it with 'worklet'`);
      }
    },
  });
  return [...found];
}

function needsJsThread(use, binding) {
  if (use.key === 0 && TO_JS_THREAD.includes(use.parent.callee?.name)) return false;
  if (binding?.kind !== 'module') return isPlainFunction(binding);
  const from = binding.path.parent.source.value;
  const name = binding.path.node.imported?.name;
  return use.key === 'callee' && !WORKLET_LIBRARY.test(from) && !workletNames.has(name);
}

/** Follows the variables through which the React Compiler passes a memoised function. */
function isPlainFunction(binding, seen = []) {
  if (!binding || seen.includes(binding)) return false;
  const { node } = binding.path;
  const values = [node.init ?? node, ...binding.constantViolations.map(({ node }) => node.right)];
  return values.some(
    (value) =>
      babel.types.isFunction(value) ||
      (babel.types.isIdentifier(value) &&
        isPlainFunction(binding.scope.getBinding(value.name), [...seen, binding])),
  );
}

function parse(code) {
  return babel.parseSync(code, { configFile: false, babelrc: false });
}
