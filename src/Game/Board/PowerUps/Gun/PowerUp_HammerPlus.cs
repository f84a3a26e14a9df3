using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <summary>The gun: it flies to a cell, full or empty, and shoots a ray that breaks the cells around it.</summary>
public sealed partial class PowerUp_HammerPlus : PowerUpDefinition
{
    private const float ButtonScale = 0.65f;

    /// <summary>How far the drawing stands beside the gun's middle.</summary>
    private const float SkeletonShift = 0.166f;

    /// <summary>The way in cells over which the motions of a flight play at their own speed.</summary>
    private const float NormalFlight = 22f;

    /// <summary>Shorter flights take longer, and one of no length would never end.</summary>
    private const float ShortestFlight = 0.5f;

    private static readonly int s_actionHash = AnimatorHash.Of("Action");
    private static readonly int s_exitHash = AnimatorHash.Of("Exit");
    private static readonly int s_exitAnticipationHash = AnimatorHash.Of("ExitAnticipation");
    private static readonly int s_enterHash = AnimatorHash.Of("Enter");

    /// <summary>Seconds from the end of the shot until it leaves.</summary>
    [Designer(Min = 0)]
    public float FreezeDuration { get; set; } = 0.55f;

    [Designer]
    public float DetourDistance { get; set; } = 0.55f;

    /// <summary>From the cell to the gun; mirrored in the first column.</summary>
    [Designer]
    public Vector3 Offset { get; set; }

    /// <summary>From the gun to its button.</summary>
    [Designer]
    public Vector3 ButtonPositionOffset { get; set; }

    [Designer]
    public RangeParameters Range { get; set; }

    public override void OnClick(int slot) => QueueClick(slot, OnClickSync);

    protected override void SendStateChange(bool isEnabled, bool isInstant) =>
        EventManager.Global.SendEvent(new GunPowerUpStateChangeEvent(isEnabled, isInstant));

    private void OnClickSync(int slot)
    {
        if (!IsAllowed(slot) || !Session.BoardManager.GetSlotEnabled(slot))
        {
            EndExecute();
            return;
        }

        m_lineRenderer.Enabled = false;
        TakeTarget();
        ShootAsync(slot, PrefabPool.Rent(PoolObjectTemplate)).Forget();
    }

    private async Promise ShootAsync(int slot, PoolObject gun)
    {
        SkeletalAnimatorHelper puppet = gun.GetReference<SkeletalAnimatorHelper>()!;
        Vector3 home = ExecutionPosition - ButtonPositionOffset;
        Vector3 target = GetPosition(slot);
        float facing = target.X > 0f ? -1f : 1f;

        (gun.Transform.Position, gun.Transform.LocalScale) = (home, new Vector3(ButtonScale));
        Face(puppet, isMirrored: facing < 0f);
        puppet.Renderer.Transform.LocalPosition = puppet.Renderer.Transform.LocalPosition with { X = -facing * SkeletonShift };
        puppet.Animator.SetTrigger(s_actionHash);
        if (!await FlyAsync(puppet, target + (Offset * new Vector3(-facing, 1f, 1f)), scale: 1f, s_enterHash))
            return;

        puppet.Animator.Speed = 1f;
        float actionSeconds = puppet.GetAnimationLength(s_actionHash, 0);
        Vector3 muzzle = gun.Transform.Position + (FireStartOffset * new Vector3(facing, 1f, 1f));
        SendSound();
        PlayFireGlow(actionSeconds, gun.Transform.Position, muzzle, target).Forget();
        FireAsync(actionSeconds, muzzle, slot).Forget();
        if (!await WaitForStep(actionSeconds + FreezeDuration))
            return;

        puppet.Animator.SetTrigger(s_exitHash);
        if (!await WaitForStep(puppet.GetAnimationLength(s_exitAnticipationHash, 0)))
            return;
        if (!await FlyAsync(puppet, home, ButtonScale, s_exitHash))
            return;
        EndExecute();
        gun.Release(0f);
    }

    /// <param name="state">Plays once on the way.</param>
    private SessionWait FlyAsync(SkeletalAnimatorHelper puppet, Vector3 to, float scale, int state)
    {
        Transform node = puppet.Transform;
        puppet.Animator.Speed = Math.Max(Vector3.Distance(node.Position, to), ShortestFlight) / NormalFlight;
        float seconds = puppet.GetAnimationLength(state, 0) / puppet.Animator.Speed;
        Track(node.JTScale(new Vector3(scale), seconds, JTEase.InOutQuad));
        return WaitAsync(Fly(node, GetPath(node.Position, to, DetourDistance, -Vector3.UnitZ), seconds, JTEase.InOutQuad));
    }
}
