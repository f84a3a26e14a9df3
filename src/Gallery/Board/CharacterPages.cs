/*
 * Sets up three gallery pages with puppets: the top bar character in each state, the booster that
 * charges and spits, and a grid of still poses. The first two build their scene and then leave an
 * async loop running without awaiting it; such a loop ends by itself once its view or its session
 * is gone. The poses need no loop, since each puppet gets a clip and a time of its own. The charge
 * page alone needs a played session, from which it takes the item that flies to the board.
 */
using System.Numerics;
using Tallbrook.App;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>The puppets beside the board.</summary>
internal static class CharacterPages
{
    private const int Columns = 3;

    /// <summary>The otter of the top bar in all his states.</summary>
    [GalleryPage("character")]
    public static void BuildCharacter()
    {
        ViewCamera.Add(9f).Background = UiParts.NightBlue;
        Canvas screen = UiParts.AddCanvas("Otters", ViewCamera.Main);
        screen.SortingLayer = SortingUtility.BoardDefault;
        Transform canvas = screen.Transform;
        // Idle comes twice ahead of the enum's own values, so the first of those stands at index
        // 2, the last place of the top row.
        TopBarCharacterState[] states = [TopBarCharacterState.Idle, TopBarCharacterState.Idle, .. Enum.GetValues<TopBarCharacterState>()];
        foreach ((int index, TopBarCharacterState state) in states.Index())
        {
            // Integer division gives the row: index 4 is column 1 of row 1, which makes (0, 220).
            Vector2 place = new(((index % Columns) - 1) * 370f, 690f - (index / Columns * 470f));
            TopBarCharacterView view = TopBarCharacterView.Add(canvas, place);
            view.Transform.LocalScale = new Vector3(1.4f);
            canvas.AddText(state.ToString(), place - new Vector2(0f, 190f), 30f, UiParts.OnBlue);
            RepeatAsync(view, state).Forget();
        }
    }

    /// <summary>The frog charges, and spits a piece onto the board.</summary>
    [GalleryPage("booster-charge")]
    public static void BuildCharge()
    {
        // The level has to be started before CurrentSession is read, because both the HUD that
        // carries the view and the call of Prepare depend on that session.
        SessionRunner runner = BoardStage.Build();
        runner.StartLevel(SpecialsPage.MakeLevel("Charge", size: 7), GameSessionTriggerType.PlayTest);
        BoosterChargeView view = BoosterChargeView.Add(runner.CurrentSession!.BoardViewManager.Hud!, new Vector2(0f, 500f));
        view.Prepare(runner.CurrentSession);
        ChargeAsync(view, runner.CurrentSession).Forget();
    }

    /// <summary>Five poses of each clip with which he idles.</summary>
    [GalleryPage("poses")]
    public static void BuildPoses()
    {
        ViewCamera.Add(9f).Background = UiParts.NightBlue;
        PuppetRig rig = EngineHost.Current.Assets.Get<PuppetRig>("puppets/otter");
        // Leaves out the first clip and takes up to five after it; a rig with fewer clips simply
        // gives fewer rows.
        foreach ((int row, AnimationClip clip) in rig.Motions.Clips.Skip(1).Take(5).Index())
        {
            for (int column = 0; column < 5; column++)
            {
                SceneObject node = new("Pose");
                node.Transform.Position = new Vector3((column - 2) * 1.8f, 5f - (row * 2.9f), 0f);
                Puppet puppet = rig.BuildSkeleton(node.Transform);
                // The player sits on the puppet's own object and the helper on the node above it.
                // The helper must be there first, as the test component below refers to it.
                SkeletonAnimationHelper helper = node.AddComponent<SkeletonAnimationHelper>(h =>
                    (h.Renderer, h.Player) = (puppet, puppet.SceneObject.AddComponent<TimelinePlayer>(player => player.Clip = clip)));
                node.AddComponent<SpineTest>(test =>
                {
                    test.Skeleton = helper;
                    test.Animation = clip;
                    // Runs from 1/6 to 5/6 over the five columns, so neither 0 nor 1 is among the
                    // poses.
                    test.Time = (column + 1) / 6f;
                });
            }
        }
    }

    /// <summary>
    /// Triggers the state anew every 8 seconds. The result is ignored: a state that is refused now
    /// gets its next try in the following round. The view is looked at after each wait, before it
    /// is touched again.
    /// </summary>
    private static async Promise RepeatAsync(TopBarCharacterView view, TopBarCharacterState state)
    {
        while (view.Exists())
        {
            view.TryTriggerState(state);
            await Promise.Wait(8f);
        }
    }

    /// <summary>
    /// Goes through the thirds 1, 2, 3 and back to 1, as 3 % 3 + 1 is 1. The prediction runs half a
    /// second ahead of the progress, so that both can be seen apart. The third step makes the
    /// booster available and waits for the spit before charging starts again from one third.
    /// </summary>
    private static async Promise ChargeAsync(BoosterChargeView view, GameSession session)
    {
        for (int third = 1; session.IsCurrent; third = (third % 3) + 1)
        {
            view.SetPrediction(third / 3f);
            await Promise.Wait(0.5f);
            view.SetProgress(third / 3f);
            view.TriggerState(BoosterChargeState.charge);
            view.SetAvailable(third == 3);
            await Promise.Wait(1f);
            if (third == 3)
                await SpitAsync(view, session);
        }
    }

    /// <summary>
    /// The charge is emptied once the spit has come, before the item flies. A random slot may hold
    /// no item; then nothing flies and the charging just goes on. The session is asked first, since
    /// it may have ended during the wait.
    /// </summary>
    private static async Promise SpitAsync(BoosterChargeView view, GameSession session)
    {
        view.TriggerState(BoosterChargeState.spit);
        await view.AwaitSpit();
        view.SetProgress(0f);
        view.SetAvailable(false);
        int slot = Random.Shared.Next(session.Level.SlotCount);
        if (session.IsCurrent && session.BoardManager.TryGetItem(slot, Layer.Default, out Item item))
            await view.AnimateItem(item, GetArc(view.GetChargerPosition(), session.BoardViewManager.GetSlotWorldPosition(slot)));
    }

    /// <summary>
    /// Samples the curve at 32 points. The list is disposed when the method returns, so the path
    /// data has to be made before that.
    /// </summary>
    private static TweenPathData GetArc(Vector3 from, Vector3 to)
    {
        using UList<Vector3> points = PathGenerator.GeneratePathBezier(from, to, detourDistance: 2f, Vector3.UnitZ, Allocator.Temp, sampleCount: 32);
        return new TweenPathData(points, TweenPathDurationMode.DistanceBased);
    }
}
