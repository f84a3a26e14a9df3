/*
 * Builds the canvas around the board in code: the top bar with moves, goals and character, the
 * power-ups at the bottom, the messages and a tap area behind them. Add is the way in and calls
 * the small builders in a fixed order, as the slides take over the places the bars have by then.
 * The views created here do the showing later; the builders hand them their texts, images and
 * animations. PlaceAtTop gives the top bar and the last-moves banner the same anchor, so their
 * distance holds on taller views too.
 */
using System.Numerics;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <summary>What stands around the board.</summary>
internal static class BoardHud
{
    /// <summary>
    /// Holds for both ways, so a bar takes as long to leave as to come back.
    /// </summary>
    private const float SlideSeconds = 0.5f;

    /// <summary>The moves lie so far to the left, the portrait so far to the right.</summary>
    private const float MedallionX = 412f;

    /// <summary>
    /// Half its height, 114, also decides how far down the last-moves banner has to hang, so change
    /// the two together.
    /// </summary>
    private static readonly Vector2 s_barSize = new(1081f, 228f);
    private static readonly Vector2 s_bannerSize = new(900f, 190f);

    public static void Add(Transform parent, Camera camera, BoardViewManager view)
    {
        Canvas canvas = UiParts.AddCanvas("Hud", camera, parent);
        // Below the effects, so that goals can shine.
        (canvas.SortingLayer, canvas.SortingOrder) = BoardOrder.Hud;
        view.Hud = canvas.Transform;
        // Goes in before the other children, so that they lie above it and get their taps first.
        AddSpeedUpTrigger(canvas.Transform, view);
        RectTransform top = AddTopBar(canvas.Transform);
        RectTransform bottom = canvas.Transform.AddRect("Bottom", Vector2.Zero, Vector2.Zero);
        // Pinned to the middle of the lower edge and without a size of its own, so the children's
        // places count from that point.
        bottom.AnchorMin = bottom.AnchorMax = new Vector2(0.5f, 0f);
        // AddSlide reads each bar's place when it is called, so both have to stand where they
        // belong before this. The top bar leaves 400 upwards, the bottom one 400 downwards.
        canvas.SceneObject.AddComponent<BoardSlidingUI>(s =>
            s.AnimationGroups = [AddSlide(top, new Vector2(0f, 400f)), AddSlide(bottom, new Vector2(0f, -400f))]);
        AddMoves(top);
        AddGoals(top);
        TopBarCharacterView.Add(top, new Vector2(MedallionX, 0f));
        AddMessages(canvas.Transform);
        PowerUpView.Add(bottom);
        PowerUpHighlightView.AddAll(canvas.Transform);
        TutorialView.Add(canvas.Transform);
        // These hang from the parent and not from the canvas, so they aren't in the tree that
        // view.Hud points to.
        PowerUpRigs.AddSharedEffects(parent);
        BirdHouse.AddSharedEffects(parent);
    }

    /// <summary>Taller views leave more room above it too.</summary>
    /// <param name="y">From the middle of the top bar.</param>
    public static void PlaceAtTop(RectTransform rect, float y = 0f)
    {
        // On a canvas 2000 high the anchor stands at 1840 and leaves 160 above it; at 2400 it
        // leaves 192. Both anchors are equal, so the rect keeps its own size instead of
        // stretching.
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f, 0.92f);
        rect.AnchoredPosition = new Vector2(0f, y - 6f);
    }

    /// <summary>Lies below everything else that can be tapped.</summary>
    private static void AddSpeedUpTrigger(Transform canvas, BoardViewManager view)
    {
        // Starts switched off. BoardViewManager holds it as OverlaySpeedUpTrigger, and no tap
        // arrives until it is activated.
        SceneObject trigger = new("SpeedUp", canvas, isRect: true, isActive: false);
        // Anchors in opposite corners and no extra size make it cover the whole canvas, whatever
        // its shape.
        trigger.RectTransform.AnchorMin = Vector2.Zero;
        trigger.RectTransform.AnchorMax = Vector2.One;
        trigger.RectTransform.SizeDelta = Vector2.Zero;
        trigger.AddComponent<UiImage>(i => i.Color = Color.Clear);
        trigger.AddComponent<Button>().Clicked.Add(view.AddCascadeSpeedUpTap);
        view.OverlaySpeedUpTrigger = trigger;
    }

    private static RectTransform AddTopBar(Transform canvas)
    {
        RectTransform bar = canvas.AddRect("Top", Vector2.Zero, s_barSize);
        PlaceAtTop(bar);
        // Added before the panel, so that the panel covers it and just the rim shows.
        bar.AddShadow(s_barSize, reach: 18f, drop: 10f);
        bar.AddImage("ui/panel", Vector2.Zero, s_barSize);
        return bar;
    }

    /// <summary>A blue label on the upper edge of the bar.</summary>
    private static UiText AddTag(Transform parent, string text, Vector2 place, float width) =>
        parent.AddImage("hud/tag", place, new Vector2(width, 56f)).Transform.AddText(text, new Vector2(0f, 2f), 36f, UiParts.OnBlue);

    /// <summary>
    /// The number starts empty and is filled by MoveCounterView.SetMoves. The view sits on the
    /// badge and not on the text, so GetMoveTextCanvas gives tutorials the whole badge with its
    /// tag.
    /// </summary>
    private static void AddMoves(Transform bar)
    {
        UiImage badge = bar.AddImage("ui/moves_badge", new Vector2(-MedallionX, -2f));
        AddTag(badge.Transform, "Moves", new Vector2(0f, 116f), 176f);
        UiText number = badge.Transform.AddText("", new Vector2(0f, 4f), 108f, UiParts.OnBlue);
        TextAnimation animation = number.SceneObject.AddComponent<TextAnimation>(a =>
        {
            a.Texts = [number];
            a.Preset = EngineHost.Current.Assets.Get<TextAnimationPreset>("text_animation/restless");
            a.IsLooping = true;
            // MoveCounterView plays it for the last moves, so switching the object on must not
            // start it.
            a.PlayOnEnable = false;
        });
        badge.SceneObject.AddComponent<MoveCounterView>(v => (v.Text, v.TextAnim) = (number, animation));
    }

    private static void AddGoals(Transform bar)
    {
        RectTransform row = bar.AddRect("Goals", Vector2.Zero, Vector2.Zero);
        RectTransform slots = row.AddRect("Slots", new Vector2(0f, 24f), Vector2.Zero);
        UiText title = AddTag(row, "Goals", new Vector2(0f, 114f), 200f);
        row.SceneObject.AddComponent<GoalViewManager>(g =>
        {
            // As many slots as a level can have goals, made in the same spot; GoalViewManager gets
            // the spacings to set them apart.
            g.Slots = [.. Enumerable.Range(0, LevelV2.MaxGoals).Select(_ => AddGoal(slots))];
            // Spacings and scales belong together by position. A plate is 160 wide: at 180 it
            // leaves a gap of 20, at 144 it shrinks to 137.6 and leaves 6.4, at 116 it shrinks to
            // 112 and leaves 4. Scales above 0.9 and 0.725 would make neighbours overlap in the
            // last two.
            g.Spacings = [180f, 180f, 180f, 144f, 116f];
            g.Scales = [1f, 1f, 1f, 0.86f, 0.7f];
            g.IconSize = 92f;
            g.Title = title;
            g.TextChangeEase = JTEase.OutBack;
            g.Layout = slots.SceneObject;
        });
        AddRewards(row);
    }

    /// <summary>Stands where the goals were, once they are done.</summary>
    private static void AddRewards(RectTransform row)
    {
        RectTransform content = row.AddRect("Rewards", new Vector2(0f, -4f), Vector2.Zero);
        content.AddImage("ui/goal_plate", Vector2.Zero, new Vector2(360f, 144f));
        UiImage icon = content.AddImage("ui/ticket", new Vector2(-88f, 0f), new Vector2(130f, 130f));
        UiText number = content.AddText("", TextLook.Number.Sized(90f), new Vector2(62f, 2f));
        ParticleSystemReference burst = EngineHost.Current.Assets.Get<ParticleSystemReference>("particles/ticket");
        // Sits on the row and not on the content, so that switching the content off doesn't switch
        // the counter off with it.
        row.SceneObject.AddComponent<RemainingMovesRewardGoldCounter>(c =>
        {
            c.Content = content.SceneObject;
            c.Text = number;
            c.IconImage = icon;
            c.Burst = burst;
        });
        // Hidden at first, or it would cover the goals it shares the row with.
        content.SceneObject.SetActive(false);
    }

    /// <summary>The icon is the middle of the slot, where collected items arrive.</summary>
    private static GoalSlot AddGoal(Transform row)
    {
        RectTransform slot = row.AddRect("Goal", Vector2.Zero, Vector2.Zero);
        // At 172 high and 29 below the middle, the plate reaches from 57 above the icon's middle
        // to 115 below it. The lower part holds the number and the check, which lie 2 apart and so
        // in nearly the same place.
        slot.AddImage("ui/goal_plate", new Vector2(0f, -29f), new Vector2(160f, 172f));
        return new GoalSlot(
            slot,
            slot.AddImage("board/heart_red", Vector2.Zero),
            slot.AddText("", TextLook.Number, new Vector2(0f, -78f)),
            slot.AddImage("ui/check", new Vector2(0f, -76f), 0.52f));
    }

    /// <summary>
    /// The three messages stay in the scene; their views switch them off in OnCreated and on again
    /// to show them.
    /// </summary>
    private static void AddMessages(Transform canvas)
    {
        // The player goes on meanwhile, so it keeps off the board.
        RectTransform lastMoves = AddBanner(canvas, "Last 5 Moves!");
        // Half the bar is 114 high and half the banner 95, together 209, so 210 down leaves a gap
        // of 1 below the bar.
        PlaceAtTop(lastMoves, -210f);
        lastMoves.SceneObject.AddComponent<LastMovesView>(v => v.AnimationGroup = AddPop(lastMoves));
        RectTransform outOfMoves = AddBanner(canvas, "Out of Moves!");
        Feedback sigh = EngineHost.Current.Assets.Get<Feedback>("feedbacks/out_of_moves");
        outOfMoves.SceneObject.AddComponent<OutOfMovesView>(v => (v.AnimationGroup, v.Feedback) = (AddPop(outOfMoves), sigh));

        UiText noMoves = canvas.AddText("No match left: shuffling!", Vector2.Zero, 64f, UiParts.OnBlue);
        noMoves.SceneObject.AddComponent<NoPossibleMovesView>(v => v.Text = noMoves);
    }

    /// <summary>
    /// The text also serves as the object's name.
    /// </summary>
    private static RectTransform AddBanner(Transform canvas, string text)
    {
        RectTransform banner = canvas.AddRect(text, Vector2.Zero, s_bannerSize);
        banner.AddRibbon(text, Hue.Red, width: s_bannerSize.X);
        return banner;
    }

    /// <summary>
    /// Grows the banner to full size and shrinks it to nothing. Its views wait for the group, so
    /// these times add to theirs: the last-moves banner takes 0.35 + 2 + 0.25 = 2.6 seconds unless
    /// it is sent away earlier.
    /// </summary>
    private static AnimationGroup AddPop(RectTransform banner)
    {
        LocalScaleAnimation pop = banner.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = banner;
            a.SetIn(Vector3.One, 0.35f, JTEase.OutBack);
            a.SetOut(new Vector3(0f, 0f, 1f), 0.25f, JTEase.InBack);
        });
        return banner.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = [pop]);
    }

    /// <param name="way">From the bar's place to where it waits.</param>
    internal static AnimationGroup AddSlide(RectTransform bar, Vector2 way)
    {
        AnchoredPositionAnimation slide = bar.SceneObject.AddComponent<AnchoredPositionAnimation>(a =>
        {
            a.Target = bar;
            a.InitialState = true;
            // Read once, when the animation is built: a bar moved later would still slide back to
            // its old place. The top bar stands at (0, -6), so with a way of (0, 400) it waits at
            // (0, 394).
            a.InValue = bar.AnchoredPosition;
            a.OutValue = bar.AnchoredPosition + way;
            a.InDuration = a.OutDuration = SlideSeconds;
            a.InEase = JTEase.OutBack;
        });
        // The animation and its group both start as in, so the bars stand in place until they are
        // sent out.
        return bar.SceneObject.AddComponent<AnimationGroup>(g => (g.Animations, g.InitialState) = ([slide], true));
    }
}
