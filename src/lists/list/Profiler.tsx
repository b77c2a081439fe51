import { type ProfilerOnRenderCallback, type ReactNode, Profiler as ReactProfiler } from 'react';
import { analytics } from '@/platform/services/analytics';
import { useAppSelector } from '@/state/hooks';
import { featuresSelector } from '@/state/slices/user';

/** Logs the render times of its children, for users who have the feature `performance_log`. */
export function Profiler({ id, children }: { id: string; children: ReactNode }) {
  const isOn = useAppSelector((state) => featuresSelector(state).performance_log);
  if (!isOn) return children;
  return (
    <ReactProfiler id={id} onRender={logCommit}>
      {children}
    </ReactProfiler>
  );
}

const logCommit: ProfilerOnRenderCallback = (id, phase, actual, base, start, commit) =>
  analytics.logEvent(`profile_${id}`, {
    id,
    mount: phase,
    actual_duration: actual,
    base_duration: base,
    start_time: start,
    commit_time: commit,
  });
