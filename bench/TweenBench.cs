/*
 * Measures frames in which scene objects are moved by repeating tweens, on a headless platform.
 * Run starts the tweens in batches, then Measure times runs of FramesARun frames and divides by
 * that number.
 */
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Bench;

/// <summary>Moves scene objects to and fro without drawing them.</summary>
internal static class TweenBench
{
    private const int TweensStartedAFrame = 500;
    private const int FramesARun = 100;

    public static void Run(int count)
    {
        HeadlessPlatform platform = new(Path.Combine(Path.GetTempPath(), "tallbrook-bench"));
        using EngineHost host = new(platform);
        PlayerLoopUtility.Initialize();
        for (int i = 0; i < count; i++)
        {
            // Goes round the eases from 0 to InOutCubic, so the load is a mix of them.
            JTEase ease = (JTEase)(i % ((int)JTEase.InOutCubic + 1));
            new SceneObject("dot").Transform.JTLocalMove(Vector3.One, 1f, ease).SetLoops(TweenLoopType.Yoyo, -1);
            // A frame passes at i = 0, 500, 1000 and so on, which keeps the batches out of phase.
            if (i % TweensStartedAFrame == 0)
                Step();
        }

        Measure.Print($"a frame with {count} running tweens", () =>
        {
            for (int i = 0; i < FramesARun; i++)
                Step();
        }, FramesARun);

        void Step()
        {
            platform.Time.Advance(1 / 60.0);
            host.Step();
        }
    }
}
