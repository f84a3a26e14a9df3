/*
 * Takes the hammer through flight, swing and return, once OnClickSync of the base class has taken
 * the target. StrikeAsync schedules the return as the swing begins, and HitAsync deals the damage
 * on its own timer within the swing. EndExecute comes last, so the power-up isn't finished until
 * the hammer is home.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.PowerUps;

/// <summary>The quiet hammer, which stays until its swing is over.</summary>
public sealed class PowerUp_Hammer : HammerPowerUp
{
    private const float ButtonScale = 0.45f;

    /// <summary>The share of the swing after which it hits.</summary>
    private const float HitMoment = 25f / 56f;

    /// <summary>
    /// For the sideways part only: with 0.3 there, home lies 0.3 to the left of ExecutionPosition,
    /// or 0.6 to the right when mirrored.
    /// </summary>
    private const float MirroredOffsetFactor = -2f;

    private static readonly int s_hitHash = AnimatorHash.Of("hit");

    [Designer]
    public Feedback? HitFeedback { get; set; }

    protected override bool EndsOnRefusedTap => true;

    protected override async Promise StrikeAsync(int slot, PoolObject hammer)
    {
        SkeletalAnimatorHelper puppet = hammer.GetReference<SkeletalAnimatorHelper>()!;
        Transform node = hammer.Transform;
        Vector3 target = GetPosition(slot);
        bool isMirrored = target.X <= 0f;
        float detour = GetDetour(ExecutionPosition, target);

        (node.Position, node.LocalScale) = (ExecutionPosition, new Vector3(ButtonScale));
        Face(puppet, isMirrored);
        Track(node.JTScale(Vector3.One, FlightSeconds, JTEase.OutQuad));
        if (!await WaitAsync(Fly(node, GetPath(ExecutionPosition, target, detour, Vector3.UnitZ), FlightSeconds, JTEase.OutQuad)))
            return;

        float swingSeconds = puppet.GetAnimationLength(s_hitHash, 0);
        puppet.Animator.SetTrigger(s_hitHash);
        // A swing of 1.12 seconds hits after 0.5.
        HitAsync(slot, swingSeconds * HitMoment).Forget();

        Vector3 home = ExecutionPosition - (ButtonPositionOffset * new Vector3(isMirrored ? MirroredOffsetFactor : 1f, 1f, 1f));
        Track(node.JTScale(new Vector3(ButtonScale), FlightSeconds, JTEase.InQuad)).SetDelay(swingSeconds);
        // The path is built now, from where the hammer lies at the cell, but runs only after the
        // swing, so nothing else may move the node until then.
        Fly(node, GetPath(node.Position, home, detour, Vector3.UnitZ), FlightSeconds, JTEase.InQuad).SetDelay(swingSeconds);
        if (!await WaitForStep(swingSeconds + FlightSeconds))
            return;
        hammer.Release(0f);
        // It shrank to ButtonScale on its way home, and the pooled object is to have its full size
        // again.
        node.LocalScale = Vector3.One;
        EndExecute();
    }

    private async Promise HitAsync(int slot, float delaySeconds)
    {
        if (!await WaitForStep(delaySeconds))
            return;
        Burst(SlotDestroyParticles, GetPosition(slot));
        HitFeedback?.Play();
        Damage(slot, Range);
    }
}
