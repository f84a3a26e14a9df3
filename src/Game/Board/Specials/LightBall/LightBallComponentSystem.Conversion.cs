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
            try
            {
                await ConvertAsync(run, options, cells, pulses);
            }
            catch (Exception exception)
            {
                Log.Exception(new InvalidOperationException("LightBallComponentSystem.ExecuteConversionCombo", exception));
            }

            if (!session.IsCurrent)
                return;
            Spend(run);
            foreach (TweenHandle pulse in pulses)
                pulse.Kill();
            TriggerCellsAsync(cells, options.TriggerInterval).Forget();
            End(run);
        }
    }

    private async Promise ConvertAsync(LightBallRun run, ConversionOptions options, UList<int> cells, UList<TweenHandle> pulses)
    {
        GameSession session = Session;
        await run.View.StartExplodeAsync();
        if (!session.IsCurrent)
            return;
        FreePreventedItem(run.Ball);
        run.Chain = FindMostCommonChain();
        if (await TryFindTargetsAsync(run, areAnnounced: false))
        {
            await ShootAsync(run, options.LaserIntervalMultiplier * m_laserInterval, areAnnounced: false, Convert);
            if (!session.IsCurrent)
                return;
            Convert(run.Ball).Forget();
            await Promise.Wait(options.TriggerDelay);
        }

        if (session.IsCurrent)
            await run.View.StopExplodeAsync();

        Promise Convert(Item item)
        {
            using (UList<int> cell = new([item.Address.Slot], Allocator.Temp))
                EventManager.SendEvent(new BoosterPreApplyEvent(run.Cell, cell, forceToFill: false, options.SourceIndices));
            ItemTemplateId template = options.TemplateIds[RandomCache.Next(0, options.TemplateIds.Count)];
            return run.View.AddConversionTarget(item, template, cells, pulses);
        }
    }

    /// <summary>Fires the new pieces in any order. The board waits for them.</summary>
    private async Promise TriggerCellsAsync(UList<int> converted, float interval)
    {
        GameSession session = Session;
        using UList<int> cells = new(converted, Allocator.Persistent);
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        cells.Shuffle();
        await Promise.Wait(m_cellTriggerDelay);
        for (int i = 0; i < cells.Count && session.IsCurrent; i++)
        {
            EventManager.SendEvent(new InteractSlotCommand(cells[i], isInternal: true, delayed: true));
            await Promise.Wait(interval);
        }

        if (session.IsCurrent)
            EventManager.SendEvent(default(LightBallConversionCompletedEvent));
    }
}
