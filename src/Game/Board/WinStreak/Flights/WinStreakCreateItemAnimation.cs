/*
 * Lands a flown reward on the board: the item in the target cell's default layer is destroyed, the
 * special piece is created, and a short light effect plays. The base class runs the flight and
 * calls OnRewardReachDestination at its end. The manager has reserved the cell since before the
 * flight, and FreeSlot hands it back once the piece is there.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Board.WinStreak;

/// <summary>A reward that takes the place of an item as a special piece.</summary>
public sealed class WinStreakCreateItemAnimation(WinStreakManager manager) : WinStreakItemAnimation(manager)
{
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Placement = new("win_streak_placement", autoReturnAfterMs: 600, static root =>
    {
        AssetStore assets = EngineHost.Current.Assets;
        root.SceneObject.AddComponent<SortingGroup>(group => group.SortingLayer = SortingUtility.BoardEffect);
        AddLight("flash", "board/blast_flash");
        AddLight("ring", "board/ring");
        root.CustomReference = root.AddAnimator("win_streak_placement");

        // One cell wide before the clip scales it.
        void AddLight(string name, string picture)
        {
            Sprite sprite = assets.Get<Sprite>(picture);
            // The picture hangs one level below the named object, so the scale that makes it one
            // cell wide stays apart from any scale set on the named object.
            SceneObject light = new("light", new SceneObject(name, root.Transform).Transform);
            light.AddComponent<SpriteRenderer>(renderer => renderer.Sprite = sprite);
            light.Transform.LocalScale = new Vector3(1f / sprite.Size.X);
        }
    });

    protected override Promise OnRewardReachDestination(int rewardSlot, ItemTemplate itemTemplate)
    {
        EventManager.Global.SendEvent(new WinStreakChestRewardPlacedEvent());
        NorbelVibration.Vibrate(WinStreakManager.WinStreakVibrationPreset);
        // The old item goes first, so that the new piece doesn't meet it in the cell. An empty
        // cell is fine.
        if (Session.BoardManager.TryGetItem(rewardSlot, Layer.Default, out Item item))
            WinStreakManager.ItemManager.DestroyItem(item);
        WinStreakManager.ItemManager.CreateItem(itemTemplate, new ItemAddress(rewardSlot, itemTemplate.Layer));

        // Not released here, because the pool object returns by itself. The flight counts as done
        // while the effect still plays.
        PoolObject effect = PrefabPool.Rent(WinStreakManager.PlacementAnimPoolObject);
        effect.Transform.Position = GetTargetPosition(rewardSlot);
        ((Animator)effect.CustomReference!).Play(AnimatorHash.Of(WinStreakManager.PlacementAnim));
        WinStreakManager.FreeSlot(rewardSlot);
        return Promise.Resolved();
    }

    protected override Vector3 GetTargetPosition(int rewardSlot) => Session.BoardViewManager.GetSlotWorldPosition(rewardSlot);
}
