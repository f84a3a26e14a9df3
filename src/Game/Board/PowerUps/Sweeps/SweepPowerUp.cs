using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;
using Tallbrook.Platform;

namespace Tallbrook.Board.PowerUps;

/// <summary>Hits a line of cells one after the other. Nothing falls into those that it has passed until it is through.</summary>
public abstract class SweepPowerUp : PowerUpDefinition
{
    [Designer]
    private RangeParameters m_boosterRangePerCell;

    [Designer(Min = 0)]
    private float m_explosionStartDelay = 0.5f;

    [Designer(Min = 0)]
    private float m_fallDelay = 0.5f;

    [Designer(Min = 0)]
    private float m_boardActionFinishedDelay = 0.15f;

    /// <summary>What has been hit in this sweep: an obstacle of several cells takes one hit in all.</summary>
    private BlastOptions m_sharedHits = new();

    /// <summary>From the line's first cell to the tool.</summary>
    [Designer]
    public Vector2 StartOffset { get; set; }

    [Designer]
    public Feedback? StartFeedback { get; set; }

    /// <summary>The hits that the difficulty is told of.</summary>
    protected abstract int ReportedHits { get; }

    public override void OnClick(int slot)
    {
        GameSession session = Session;
        if (IsAllowed(slot))
            OnClickAsync(slot).Forget();
        session.EventManager.SendEvent(new PowerUpSlotClickEvent(slot));
    }

    public override void Dispose()
    {
        base.Dispose();
        ForgetHits();
    }

    protected abstract Promise OnClickAsync(int slot);

    /// <summary>The seconds after the line's cell with that number.</summary>
    protected abstract float GetStepDelay(int index);

    protected virtual void HitCell(int slot) => Damage(slot, m_boosterRangePerCell, m_sharedHits);

    /// <summary>Goes on after the power-up has ended if the tool's motion is shorter.</summary>
    protected async Promise StartDamageSequence(int[] slots)
    {
        GameSession session = Session;
        using DisposableInstability unfinished = session.StabilityManager.AddInstability(slots);
        SendBoardActionStartedEvent();
        StartFeedback?.Play();
        if (!await WaitAsync(m_explosionStartDelay))
            return;

        ForgetHits();
        m_sharedHits = new BlastOptions
        {
            ItemGuids = new UHashSet<int, IntComparer>(slots.Length, Allocator.Persistent),
            ForbiddenSlots = new UHashSet<int, IntComparer>(slots.Length, Allocator.Persistent),
        };
        BoardManager board = Session.BoardManager;
        int flagId = board.GenerateFlagId();
        float lateSeconds = 0f;
        for (int i = 0; i < slots.Length; i++)
        {
            board.AddFlags(slots[i], BoardFlags.DisableSlotFall, id: flagId);
            HitCell(slots[i]);

            // Long frames must not leave the hits behind the tool.
            lateSeconds = await Promise.WaitContinuous(GetStepDelay(i) - lateSeconds);
            if (!session.IsCurrent)
                return;
        }

        ReportAsync().Forget();
        if (!await WaitAsync(m_fallDelay))
            return;
        foreach (int slot in slots)
            board.RemoveFlags(slot, BoardFlags.DisableSlotFall, id: flagId);
    }

    private async Promise ReportAsync()
    {
        if (await WaitAsync(m_boardActionFinishedDelay))
            SendBoardActionFinishedEvent(ReportedHits);
    }

    private void ForgetHits()
    {
        if (!m_sharedHits.ItemGuids.IsValid)
            return;
        m_sharedHits.ItemGuids.Dispose();
        m_sharedHits.ForbiddenSlots.Dispose();
        m_sharedHits = new BlastOptions();
    }
}
