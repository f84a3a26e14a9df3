using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Engine.Tests;

public sealed partial class HeadlessHost
{
    partial void OnStarted() => PlayerLoopUtility.Initialize();

    /// <summary>What one test left waiting must not go on in the next.</summary>
    partial void OnEnding()
    {
        WaitOnPlayerLoopPromiseSource waits = PromiseSourceFactory.GetOrCreate<WaitOnPlayerLoopPromiseSource>();
        foreach (ref WaitOnPlayerLoopPromiseSource.Entry entry in waits.GetNonCompletedEntries())
            waits.DeletePromise(entry.PromiseHandle);
    }
}
