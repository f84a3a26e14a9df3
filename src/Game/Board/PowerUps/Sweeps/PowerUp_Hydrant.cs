/*
 * Clears one column of the board: the clicked slot is turned into the column's slots, a rented
 * hydrant rises below them, and the inherited damage sequence hits them in turn. OnClickAsync
 * decides whether there is anything to hit and frames the run, SprayAsync moves the hydrant, and
 * StartDamageSequence calls back into HitCell and GetStepDelay as it climbs. The bar is hidden
 * before the spray and shown again by EndExecute, with m_isBarHidden as the link between the two.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <summary>A hydrant rises below a column and sprays it from the bottom up. The bar makes room for it.</summary>
public sealed class PowerUp_Hydrant : SweepPowerUp
{
    private const float RiseSeconds = 0.5f;
    private const float RiseDistance = 2.5f;

    /// <summary>It is gone so long before its motion ends.</summary>
    private const float EarlySeconds = 0.4f;

    /// <summary>The rows that the curve of steps covers.</summary>
    private const float ReferenceHeight = 10f;

    private static readonly int s_fireHash = AnimatorHash.Of("hydrant fire");

    /// <summary>Multiplies the time after each cell, by its height.</summary>
    [Designer]
    private Curve m_explosionStepCurve = Curve.Constant(1f);

    [Designer(Min = 0)]
    private float m_averageMsPerCell = 20f;

    private PowerUpView m_powerUpView = null!;
    private bool m_isBarHidden;

    /// <summary>Whatever stands below the board is to make room.</summary>
    public static event Action? OnExecuteStarted;

    /// <summary>Follows every <see cref="OnExecuteStarted"/>, also when the session ends in between.</summary>
    public static event Action? OnExecuteEnded;

    protected override int ReportedHits => HitLeft;

    public override void OnPrepared()
    {
        base.OnPrepared();
        m_powerUpView = Session.SceneDependencyContainer.Resolve<PowerUpView>();
    }

    public override void EndExecute()
    {
        // Cleared before the calls below, so a repeated end neither shows the bar twice nor raises
        // OnExecuteEnded twice. An end without a spray finds it false and raises nothing.
        if (m_isBarHidden)
        {
            m_isBarHidden = false;
            m_powerUpView.ShowPowerupBar();
            OnExecuteEnded?.Invoke();
        }

        base.EndExecute();
    }

    protected override async Promise OnClickAsync(int slot)
    {
        // Held across the waits, so that the finally block asks about the session in which the
        // click was made.
        GameSession session = Session;
        LevelV2 level = session.Level;
        // The remainder gives the column and each row adds one width: on a board 9 wide, slot 21
        // gives 3, 12, 21, 30 and so on.
        int[] slots = [.. Enumerable.Range(0, level.Height).Select(row => (slot % level.Width) + (row * level.Width))];
        if (!slots.Any(HasDamageableItem))
        {
            EndExecute();
            return;
        }

        try
        {
            m_isBarHidden = true;
            m_powerUpView.HidePowerupBar();
            OnExecuteStarted?.Invoke();
            TakeTarget();
            await SprayAsync(slots);
        }
        finally
        {
            if (session.IsCurrent)
                EndExecute();
        }
    }

    /// <summary>
    /// With the initial values this is 1 × 20 × 10 / 1000 = 0.2 seconds. Cell 5 reads the curve at
    /// 0.5, and rows from 10 up read it at 1 or beyond.
    /// </summary>
    protected override float GetStepDelay(int index) =>
        m_explosionStepCurve.Evaluate(index / ReferenceHeight) * m_averageMsPerCell * ReferenceHeight / 1000f;

    protected override void HitCell(int slot)
    {
        AnnounceDamage(slot);
        base.HitCell(slot);
    }

    protected override void SendStateChange(bool isEnabled, bool isInstant) =>
        EventManager.Global.SendEvent(new HydrantPowerUpStateChangeEvent(isEnabled, isInstant));

    /// <param name="slots">Of the column, from the bottom up.</param>
    private async Promise SprayAsync(int[] slots)
    {
        PoolObject hydrant = PrefabPool.Rent(PoolObjectTemplate);
        // The first slot lies in row 0, so its number is also the column's x. It must stay the
        // lowest one for this to hold.
        Vector3 place = new(slots[0] + StartOffset.X, StartOffset.Y, 0f);
        hydrant.Transform.Position = place with { Y = place.Y - RiseDistance };
        Track(hydrant.Transform.JTMove(place, RiseSeconds, JTEase.OutBack));
        if (!await WaitAsync(RiseSeconds))
            return;

        SkeletalAnimatorHelper puppet = hydrant.GetReference<SkeletalAnimatorHelper>()!;
        hydrant.SelfSortingGroup!.SortingLayer = SortingUtility.BoardEffect;
        puppet.Animator.Play(s_fireHash);
        // Not awaited: the hits run beside the animation, whose length alone decides when the
        // hydrant is returned and the power-up ends.
        StartDamageSequence(slots).Forget();
        if (await WaitAsync(puppet.GetAnimationLength(s_fireHash, 0) - EarlySeconds))
            PrefabPool.ReturnInstance(hydrant, showErrors: true);
    }
}
