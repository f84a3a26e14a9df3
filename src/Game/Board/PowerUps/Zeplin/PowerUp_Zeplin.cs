/*
 * Runs a flight that drops three bombs on targets chosen beforehand. BeginExecute opens a board
 * action, Play picks and orders the targets and sends off the zeppelin, and OnBombDropped is then
 * called with each bomb's number to let it fall and explode. The numbers index m_hitIndices, so
 * the order must be settled before the flight starts. EndExecute closes what the run has opened
 * and releases the targets, whether or not a flight took place.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.PowerUps;

/// <summary>A zeppelin crosses the board and drops three bombs where propellers would fly to. A button of its view starts it.</summary>
public sealed partial class PowerUp_Zeplin : PowerUpDefinition
{
    private const int BombCount = 3;
    private const float FlightSeconds = 2f;

    /// <summary>It flies over the top row, or over this one.</summary>
    private const int HighestRow = 10;

    private const float FlightDip = 0.6f;

    [Designer]
    private ParticleSystemReference m_landParticleSystem = null!;

    [Designer]
    private PoolTemplate m_bombPrefab = null!;

    /// <summary>The seconds of a fall onto the top row.</summary>
    [Designer(Min = 0)]
    private float m_minAnimationDuration = 0.15f;

    /// <summary>The seconds of a fall onto the bottom row.</summary>
    [Designer(Min = 0)]
    private float m_maxAnimationDuration = 0.5f;

    [Designer]
    private EaseSelector m_animationEase = EaseSelector.FromBuiltIn(JTEase.Linear);

    [Designer(Min = 0)]
    private float m_scaleDuration = 0.25f;

    [Designer]
    private EaseSelector m_scaleEase = EaseSelector.FromBuiltIn(JTEase.Linear);

    [Designer(Min = 0)]
    private float m_moveStartDelay = 0.175f;

    [Designer]
    private CameraShakeParams m_cameraShakeParams;

    [Designer]
    private RangeParameters m_damageRange;

    [Designer]
    private Feedback? m_bombExplosionFeedback;

    /// <summary>
    /// Held from Play to EndExecute, and default while nothing flies.
    /// </summary>
    private DisposableInstability m_flightInstability;
    private bool m_isBoardActionOpen;

    public override bool IgnoreMaskedBorder => true;

    /// <summary>
    /// A board of 8 rows gives 8, one of 12 gives 10.
    /// </summary>
    private int FlightHeight => Math.Min(Session.Level.Height, HighestRow);

    public override void BeginExecute()
    {
        base.BeginExecute();
        m_isBoardActionOpen = true;
        SendBoardActionStartedEvent();
    }

    /// <summary>Chooses the targets and starts the flight, which can't be called back. Without targets it ends unused.</summary>
    public void Play()
    {
        // A filled target list means that a flight is under way, so a second press does nothing.
        if (!IsTargeting || m_hitIndices.Count > 0)
            return;
        if (!TryChooseTargets())
        {
            // Some targets may have been announced before the choice failed. EndExecute takes them
            // back through ReleaseTargets.
            EndExecute();
            return;
        }

        Manager.LockCurrentPowerUp();
        m_flightInstability = Session.StabilityManager.AddInstability(m_hitIndices);
        bool startsFromLeft = CheckIfShouldStartFromLeft();
        OrderTargets(startsFromLeft);

        PoolObject zeplin = PrefabPool.Rent(PoolObjectTemplate);
        // Mirrors the zeppelin when it starts from the left, to match the order of the targets.
        zeplin.Transform.LocalScale = new Vector3(startsFromLeft ? -1f : 1f, 1f, 1f);
        // The middle of the board: x is 4 on a board 9 wide, and with 9 rows y is 9 - 0.6 = 8.4.
        zeplin.Transform.Position = new Vector3((Session.Level.Width - 1) / 2f, FlightHeight - FlightDip, 0f);
        zeplin.GetReference<ZeplinBehaviour>()!.SetPowerUp(this);
        zeplin.Release(FlightSeconds);
        SendSound();
    }

    /// <summary>The last bomb counts the use and ends the power-up.</summary>
    public async Promise OnBombDropped(int index, Vector3 position)
    {
        // Read before the waits, because the end of the power-up empties the list.
        int target = m_hitIndices[index];
        Vector3 place = GetPosition(target);
        // The lower the target, the longer the fall: with the initial values and a flight height
        // of 10, y = 0 takes 0.5 seconds and y = 5 takes 0.325. The cap keeps targets above the
        // flight height at 0.15.
        float fallSeconds = float.Lerp(m_maxAnimationDuration, m_minAnimationDuration, Math.Min(place.Y / FlightHeight, 1f));

        PoolObject bomb = PrefabPool.Rent(m_bombPrefab);
        (bomb.Transform.Position, bomb.Transform.LocalScale) = (position, Vector3.Zero);
        Track(bomb.Transform.JTScale(Vector3.One, m_scaleDuration, m_scaleEase));
        // The fall begins while the bomb is still growing: with the initial values, 0.175 seconds
        // into a growth of 0.25.
        if (!await WaitAsync(m_moveStartDelay) || !await WaitAsync(Track(bomb.Transform.JTMove(place, fallSeconds, m_animationEase))))
            return;

        Explode(target);
        bomb.Release(0f);
        // Bombs 0 and 1 only explode. Number 2 must be the last to land, since it ends the run for
        // all three.
        if (index < BombCount - 1)
            return;
        OnActionExecuted();
        EndExecute();
    }

    public override void EndExecute()
    {
        // Closes the action that BeginExecute opened, once only, even if the end is called again.
        if (m_isBoardActionOpen)
            SendBoardActionFinishedEvent(0);
        m_isBoardActionOpen = false;
        m_flightInstability.Dispose();
        m_flightInstability = default;
        base.EndExecute();
        // Emptying the target list is also what lets Play start another flight.
        ReleaseTargets();
    }

    protected override void SendStateChange(bool isEnabled, bool isInstant) =>
        EventManager.Global.SendEvent(new ZeplinPowerUpStateChangeEvent(isEnabled, isInstant));

    private void Explode(int target)
    {
        using UList<int> cells = new(CellsPerBomb, Allocator.Temp);
        // The same range as in AddTarget, so the blast covers the cells that were announced as
        // pending hits.
        foreach (int cell in GetCells(target, m_damageRange))
            cells.Add(cell);
        Session.EventManager.SendEvent(new PowerUpBoardDamageEvent(-1, cells));
        Session.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(m_landParticleSystem.Id, GetPosition(target));
        Damage(target, m_damageRange);
        m_bombExplosionFeedback?.Play();
        Session.CameraManager.ShakeCamera(m_cameraShakeParams);
    }
}
