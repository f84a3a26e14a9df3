/*
 * Clears one row of the board from its lowest slot number to its highest while a rented train
 * plays its run. OnClickAsync checks the clicked cell and its row, then starts the inherited
 * damage sequence and waits for the animation beside it. The sequence calls HitCell and
 * GetStepDelay for its cells, while the animation's length decides when the power-up ends.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Platform;

namespace Tallbrook.Board.PowerUps;

/// <summary>A train runs through a row from left to right. It is taken there by a cell with something that can be hit, though it may be covered.</summary>
public sealed class PowerUp_Train : SweepPowerUp
{
    private static readonly int s_fireHash = AnimatorHash.Of("train_fire");

    [Designer(Min = 0)]
    private float m_explosionStepDelay = 0.1f;

    [Designer]
    public Feedback? EndFeedback { get; set; }

    protected override int ReportedHits => 0;

    protected override async Promise OnClickAsync(int slot)
    {
        int width = Session.Level.Width;
        // On a board 9 wide, slot 21 lies in row 2, which covers slots 18 to 26.
        int row = slot / width;
        int[] slots = [.. Enumerable.Range(row * width, width)];
        // One item without the flag is enough. An empty cell has none and so is no target, even if
        // the rest of its row could be hit.
        bool isTarget = Session.BoardManager.GetSlotItems(slot).Any(static item => !item.Flags.ContainsAny(BoardFlags.DisableReceiveBombDamage));
        if (!isTarget || !slots.Any(HasDamageableItem))
        {
            EndExecute();
            return;
        }

        TakeTarget();
        PoolObject train = PrefabPool.Rent(PoolObjectTemplate);
        train.Transform.Position = new Vector3(StartOffset.X, row + StartOffset.Y, 0f);
        // Runs beside the wait below. With the initial delays, the ninth cell is hit about 0.5 + 8
        // × 0.1 = 1.3 seconds after this.
        StartDamageSequence(slots).Forget();
        if (!await WaitAsync(train.GetReference<SkeletalAnimatorHelper>()!.GetAnimationLength(s_fireHash, 0)))
            return;

        EndFeedback?.Play();
        PrefabPool.ReturnInstance(train, showErrors: true);
        EndExecute();
    }

    protected override float GetStepDelay(int index) => m_explosionStepDelay;

    protected override void HitCell(int slot)
    {
        base.HitCell(slot);
        AnnounceDamage(slot);
    }

    protected override void SendStateChange(bool isEnabled, bool isInstant) =>
        EventManager.Global.SendEvent(new TrainPowerUpStateChangeEvent(isEnabled, isInstant));
}
