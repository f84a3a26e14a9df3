using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <content>How a ball turns the items of a colour into special pieces.</content>
public sealed partial class LightBallComponentSystem
{
    /// <summary>The seconds between the ball's being ready and its first shot.</summary>
    private const float ConversionDelay = 0.1f;

    /// <summary>Converts the most common colour and in the end the ball. Ends when the new pieces are about to fire.</summary>
    /// <exception cref="InvalidOperationException">The ball has no graphic.</exception>
    public async Promise ExecuteConversionCombo(Item ball, ConversionOptions options)
    {
        GameSession session = Session;
        using LightBallRun run = new(ball, session.GraphicManager.ReleaseOwnership(ball));
        using UList<int> cells = new(LightBallRun.TargetCapacity, Allocator.Persistent);
        using UList<TweenHandle> pulses = new(LightBallRun.TargetCapacity, Allocator.Persistent);
        using (Begin(run))
        {
            if (!await session.WaitAsync(ConvertAsync(run, options, cells, pulses)))
                return;
            Finish(run, () =>
            {
                new TweenListDisposer(pulses).Dispose();

                // The end of a run fires the bombs that any run holds back.
                if (run.HasShot)
                    TriggerCellsAsync(cells, options.TriggerInterval).Forget();
            });
        }
    }

    private async Promise ConvertAsync(LightBallRun run, ConversionOptions options, UList<int> cells, UList<TweenHandle> pulses)
    {
        GameSession session = Session;
        if (!await session.WaitAsync(run.View.StartExplodeAsync()) || !await session.WaitAsync(ConversionDelay))
            return;
        FreePreventedItem(run);
        run.Chain = FindMostCommonChain();
        if (await TryFindTargetsAsync(run, areAnnounced: false))
        {
            float interval = options.LaserIntervalMultiplier * m_laserInterval;
            if (!await session.WaitAsync(
                ShootAsync(run, interval, areAnnounced: false, AnnounceAndConvert, () => Convert(run.Ball).Forget())))
            {
                return;
            }

            if (!await session.WaitAsync(options.TriggerDelay))
                return;
        }

        if (session.IsCurrent)
            await run.View.StopExplodeAsync();

        Promise Convert(Item item) => run.View.AddConversionTarget(item, options.TemplateIds[RandomCache.Next(0, options.TemplateIds.Count)], cells, pulses);

        Promise AnnounceAndConvert(Item item)
        {
            using (UList<int> cell = new([item.Address.Slot], Allocator.Temp))
                EventManager.SendEvent(new BoosterPreApplyEvent(run.Cell, cell, forceToFill: false, options.SourceIndices));
            return Convert(item);
        }
    }

    /// <summary>Fires the new pieces in any order. The board waits for them.</summary>
    private async Promise TriggerCellsAsync(UList<int> converted, float interval)
    {
        GameSession session = Session;
        using UList<int> cells = new(converted, Allocator.Persistent);
        using DisposableInstability instability = session.StabilityManager.AddInstability(this, preventTimeout: true);
        cells.Shuffle();
        if (!await session.WaitAsync(m_cellTriggerDelay))
            return;
        for (int i = 0; i < cells.Count; i++)
        {
            EventManager.SendEvent(new InteractSlotCommand(cells[i], isInternal: true, delayed: true));
            if (!await session.WaitAsync(interval))
                return;
        }

        EventManager.SendEvent(default(LightBallConversionCompletedEvent));
    }
}
