/*
 * Runs a box of bears from drawing to burst, with its state kept in the CompositeGroup. DrawPieces
 * stores one graphic per cell under the id of the cell's item, and must run before the first hit,
 * which looks the graphic up by that id. A hit destroys the item, clears its cell in HealthMask,
 * puts a reference item in its place and sends the bear off. Once HealthMask has no cell left,
 * DestroyBearBox removes the reference items and releases the area, while the last bear has yet to
 * fly.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Composite;

/// <content>A bear sits in each cell of a box, and a hit lets it fly to the goal. The box bursts when the last one has left.</content>
public sealed partial class CompositeItemManager
{
    [BoardPool(capacity: 24)]
    public static readonly PoolTemplate Bear = PuppetRig.Pooled("bear");

    private const int BearBone = 0;
    private const int SeatBone = 1;
    private const int IdleAnimationCount = 3;

    /// <summary>A bear's origin is at its feet, so far below the middle of its cell.</summary>
    private const float FeetDepth = 0.45f;

    /// <summary>To the right of the straight way.</summary>
    private const float Detour = -0.5f;

    private const int PathSampleCount = 64;
    private const float FlightSeconds = 1f;
    private const float ShrinkSeconds = 0.3f;
    private const float BurstDepth = -6f;

    private static readonly int s_idleAnimId = AnimatorHash.Of("idle-anim-id");
    private static readonly int s_idleOffset = AnimatorHash.Of("idle-cycle-offset");
    private static readonly int s_idle = AnimatorHash.Of("idle");
    private static readonly int s_pop = AnimatorHash.Of("pop");

    private void DrawPieces(CompositeGroup group)
    {
        GraphicManager graphics = Session.GraphicManager;
        BoardViewManager view = Session.BoardViewManager;
        ItemTemplate template = GetItemTemplate(group.Data.ReferenceItemTemplateId);
        foreach (int cell in group.Cells)
        {
            int id = BoardManager.GetItem(cell, group.Template.Layer).Id;
            ref Graphic graphic = ref Session.GetSystem<SpineGraphicController>()!.CreateGraphic(template, out GraphicHandle handle, default);
            ((SkeletalAnimatorHelper)graphic.Target!).ItemGuid = id;
            // Lowers the bear from the middle of its cell by 0.45 of a slot's world size: with a
            // size of 2, its feet stand 0.9 below the middle.
            graphic.Position =
                view.GetSlotWorldPosition(cell, group.Template.Width, group.Template.Height) - (Vector3.UnitY * FeetDepth * view.GetSlotWorldSize(1));
            graphics.UpdateTransform(handle);
            graphics.SetSorting(handle, graphic.SortingLayerValueOffset, 1);
            group.GHandles[id] = handle;
        }
    }

    private void HandleCollectiveDamage(Item item, CompositeGroup group)
    {
        if (group.IsUsed)
            return;
        Vector2 delays = group.Data.IdleAnimationOfsetRange;
        // The bears that were not hit react, each after its own random delay from the group's
        // range.
        foreach ((int id, GraphicHandle other) in group.GHandles)
        {
            if (id != item.Id && other.IsValid)
                PlayIdleAnimation(id, other, Session.Random.GetFloat(delays.X, delays.Y));
        }

        // Address, chain and graphic are read while the item still exists, since they are needed
        // after DestroyItem. The lookup throws for an item that DrawPieces gave no bear.
        ItemAddress address = item.Address;
        int chain = item.Chain;
        GraphicHandle handle = group.GHandles[item.Id];
        GoalFlight flight = new(Session, chain);
        ItemManager.DestroyItem(item, isInternal: true);
        group.HealthMask[address.Slot] = false;
        EventManager.SendEvent(new BearHitEvent());
        if (!flight.IsFlying)
            return;
        // Keeps the emptied cell shut until the box bursts. It is listed before the count below,
        // so that the last hit's reference item is cleared with the others: in a box of four, the
        // fourth hit finds four of them.
        group.ReferenceItems.Add(ItemManager.CreateItem(GetItemTemplate(group.Data.ReferenceItemTemplateId), address, isInternal: true));
        if (group.GetHealthMaskSize() == 0)
            DestroyBearBox(group);
        // Asked again, because creating the reference item and bursting the box happen in between.
        if (flight.IsFlying)
            MovePiece(flight, group, handle, Session.WinConditionManager.GoalViewManager.GetPosition(Session.WinConditionManager.GetItemIndex(chain)));
    }

    /// <param name="delay">In seconds.</param>
    private void PlayIdleAnimation(int itemGuid, GraphicHandle handle, float delay)
    {
        // Bears that have left keep their entry in GHandles, so an id whose item is gone ends
        // here.
        if (!ItemManager.TryGetItem(itemGuid, out Item item) || !ObstacleGraphics.TryGet(handle, out SkeletalAnimatorHelper? piece))
            return;
        piece.Animator.SetInt(s_idleAnimId, Session.Random.GetInt(0, IdleAnimationCount));
        // A trigger still pending from an earlier hit would start the animation before the delay
        // is over.
        piece.Animator.ResetTrigger(s_idle);
        piece.Animator.SetFloat(s_idleOffset, delay);
        // The loop counts in milliseconds, so 0.5 seconds become 500. The bear may be hit while
        // this waits, hence the second look at the item.
        Session.FixedLoop.RunDelayed((long)(delay * 1000f), piece, waiting =>
        {
            if (item.IsValid)
                waiting.Animator.SetTrigger(s_idle);
        });
    }

    /// <summary>A bear that can't fly counts all the same.</summary>
    private void MovePiece(GoalFlight flight, CompositeGroup group, GraphicHandle handle, Vector3 target)
    {
        if (!ObstacleGraphics.TryGet(handle, out ExtendedSkeletalAnimatorHelper? piece) || piece.GetBoneUtility(BearBone) is not { } bone)
        {
            flight.Dispose();
            return;
        }

        piece.Animator.SetTrigger(s_pop);
        // The flight begins when the pop animation has played out, and its path starts from where
        // the bone is then, not where it was at the hit. Override mode comes first, so that the
        // tween moves the bone and not the animation.
        Session.FixedLoop.RunDelayed((long)(piece.GetAnimationLength(s_pop) * 1000f), this, _ =>
        {
            bone.Mode = BoneMode.Override;
            Session.GraphicManager.BringToFront(handle);
            using UList<Vector3> points = PathGenerator.GeneratePathCatmullRom(
                bone.Transform.Position, target with { Z = 0f }, Detour, -Vector3.UnitZ, Allocator.Temp, PathSampleCount);
            group.TweenHandles.Add(bone.Transform
                .JTPath(new TweenPathData(points, TweenPathDurationMode.DistanceBased), FlightSeconds, JTEase.OutQuad)
                .OnCompleted(bone, landed => OnPieceTweenComplete(flight, group, landed)));
        });
    }

    private void OnPieceTweenComplete(GoalFlight flight, CompositeGroup group, BoneFollower bone)
    {
        group.TweenHandles.Add(bone.Transform.JTScale(Vector3.Zero, ShrinkSeconds, JTEase.OutQuad));
        // Handed to the loop without a delay, so the flight ends on landing and does not wait for
        // the 0.3 seconds of shrinking.
        Session.FixedLoop.RunDelayed(0, flight, static flight => flight.Dispose());
    }

    private void DestroyBearBox(CompositeGroup group)
    {
        foreach (Item item in group.ReferenceItems.Where(static item => item.IsValid))
        {
            if (ItemManager.TryGetComponent(item, out ComponentAccess<LinkParticleSystemData> effect))
            {
                // The position is taken before the item is destroyed below; only its depth is
                // replaced.
                Vector3 position = Session.BoardViewManager.GetSlotWorldPosition(item.Address.Slot) with { Z = BurstDepth };
                Session.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(effect.Value.ParticleId, position, seed: Session.Random.GetInt(0, 9999));
            }

            ItemManager.DestroyItem(item, isInternal: true);
        }

        // Only the seats vanish, by being scaled to nothing. The bears' graphics must stay,
        // because the one hit last starts its flight after this method returns.
        foreach (GraphicHandle handle in group.GHandles.Values)
        {
            if (ObstacleGraphics.TryGet(handle, out ExtendedSkeletalAnimatorHelper? piece) && piece.GetBoneUtility(SeatBone) is { } seat)
            {
                seat.Mode = BoneMode.Override;
                seat.Transform.LocalScale = Vector3.Zero;
            }
        }

        // Set before the event goes out, so that a handler finds the box finished and a further
        // hit on it returns at once.
        group.IsUsed = true;
        ReleaseArea(group);
        EventManager.SendEvent(new BearBoxExplodedEvent());
    }
}
