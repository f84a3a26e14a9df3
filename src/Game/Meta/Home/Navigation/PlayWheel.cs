/*
 * Builds the play wheel and turns it between a large play button at home and a small home sign on
 * the other pages. NavigationBar drives it in two ways: SwapPlayButtonStatus starts the tweens for
 * scale, flip and glow when the state changes, while Follow is called from the bar's easing and
 * sets the position. Both rely on m_isAtHomeScreen. The front and the back lie under one inner
 * transform, and Flip decides from its angle which of them is active.
 */
using System.Numerics;
using Tallbrook.Board.Looks;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The mill wheel in the middle of the bar: the play button at home, and elsewhere a small sign that leads back.</summary>
public sealed class PlayWheel : Component
{
    private const float HomeY = 114f;

    private Transform m_inner = null!;
    private SceneObject m_back = null!;
    private UiImage m_homeScreenBg = null!;
    private TweenHandle m_scaleTween;
    private TweenHandle m_flipTween;
    private TweenHandle m_homeBgTween;
    /// <summary>
    /// Starts true to match the state in which Add builds the wheel, so the bar's first selection
    /// of home starts no tween.
    /// </summary>
    private bool m_isAtHomeScreen = true;

    public float SmallScale { get; set; } = 0.3117506f;

    public float SmallY { get; set; } = 8f;

    public float BigY { get; set; } = HomeY;

    public float ScaleSeconds { get; set; } = 0.3f;

    public float FlipSeconds { get; set; } = 0.3f;

    public float HomeBgScaleInDuration { get; set; } = 0.25f;

    public JTEase HomeBgScaleInEase { get; set; } = JTEase.Linear;

    public Button Button { get; private set; } = null!;

    /// <summary>Lets a tutorial lift the wheel above its overlay.</summary>
    public Canvas Canvas { get; private set; } = null!;

    internal static PlayWheel Add(Transform bar)
    {
        // The glow is a child of the bar, not of the wheel, so it neither shrinks nor moves with
        // it and is faded instead. The sibling index puts it before the bar's other children.
        UiImage glow = bar.AddRays(640f, new Vector2(0f, HomeY), 1f);
        glow.Transform.SiblingIndex = 0;
        RectTransform root = bar.AddRect("Play wheel", new Vector2(0f, HomeY), Vector2.Zero);
        Canvas canvas = root.SceneObject.AddComponent<Canvas>(c => (c.SortingLayer, c.SortingOrder) = (GameLayers.MainCanvas, CanvasOrder.AboveTutorial));
        UiImage rim = root.AddImage("home/wheel", Vector2.Zero);
        // The rim and the sign below take no presses. Away from home the front is off as well, so
        // a press goes through to the home tab's button beneath.
        rim.IsPointerTarget = false;
        rim.SceneObject.AddComponent<Turning>(t => t.DegreesPerSecond = 6f);
        RectTransform inner = root.AddRect("Inner", Vector2.Zero, Vector2.Zero);
        UiImage back = inner.AddIcon("ui/tab_home", 330f);
        back.IsPointerTarget = false;
        // The sign is turned by half a turn in advance, so it stands upright once the inner part
        // has reached 180 degrees.
        back.Transform.LocalEulerAngles = new Vector3(180f, 0f, 0f);
        back.SceneObject.SetActive(false);
        Button button = AddFront(inner);
        return root.SceneObject.AddComponent<PlayWheel>(w =>
        {
            w.m_inner = inner;
            w.m_back = back.SceneObject;
            w.m_homeScreenBg = glow;
            w.Button = button;
            w.Canvas = canvas;
        });
    }

    internal void Follow(float x, float share)
    {
        RectTransform rect = SceneObject.RectTransform;
        // The x is taken over as it is, because the bar has already eased it. The y is eased here,
        // by default towards 114 at home and 8 elsewhere.
        rect.AnchoredPosition = new Vector2(x, float.Lerp(rect.AnchoredPosition.Y, m_isAtHomeScreen ? BigY : SmallY, share));
    }

    internal void SwapPlayButtonStatus(bool isAtHome)
    {
        // The bar calls this on every click, and a repeated choice must not play the flip again.
        if (isAtHome == m_isAtHomeScreen)
            return;
        m_isAtHomeScreen = isAtHome;
        // The old tweens would otherwise go on writing the same scale, angle and alpha as the new
        // ones.
        KillTweens();
        m_scaleTween = Transform.JTScale(new Vector3(isAtHome ? 1f : SmallScale), ScaleSeconds, JTEase.InOutSine);
        // Leaving home turns from 0 to 180 and coming back from 180 to 360, so the wheel rolls on
        // in the same direction. 360 shows the same as 0, from where the next flip starts.
        float from = isAtHome ? 180f : 0f;
        m_flipTween = JobTweenExt.JTFloat(from, from + 180f, FlipSeconds, JTEase.InOutSine, (_, degrees) => Flip(degrees));
        // The glow vanishes at once when leaving, and on the way back it fades in from 0 after a
        // short delay.
        m_homeScreenBg.SetAlpha(0f);
        if (isAtHome)
            m_homeBgTween = m_homeScreenBg.JTAlpha(1f, HomeBgScaleInDuration, HomeBgScaleInEase).SetDelay(0.05f);
    }

    protected override void OnDestroyed() => KillTweens();

    private static Button AddFront(Transform inner)
    {
        UiImage face = inner.AddImage("home/play_green", Vector2.Zero);
        face.SceneObject.Name = "Play";
        ImageLevelDifficultyVisual.Add(face, "home/play_", looksAhead: true);
        TextLook look = TextLook.Title.On(Hue.Green);
        UiText play = face.Transform.AddText("Play", look.Sized(87f), new Vector2(0f, 14f));
        play.Transform.LocalScale = new Vector3(1.08f);
        // Both level texts lie on the same spot, and both are handed to
        // CaptainsLeagueUIStateChanger below.
        UiText level = face.Transform.AddText("", look.Sized(38f), new Vector2(0f, -68f), 200f);
        UiText leagueLevel = face.Transform.AddText("", look.Sized(38f), new Vector2(0f, -68f), 200f);
        UiText hard = face.Transform.AddText("", look, new Vector2(0f, 76f));
        foreach (UiText text in (UiText[])[play, level, leagueLevel, hard])
            MaterialLevelDifficultyText.Add(text, looksAhead: true);
        CounterText.Add(level, UserInventory.Default.MaxReachedLevel, prefix: "Level ");
        CounterText.Add(leagueLevel, CaptainsLeagueUtility.CurrentCaptainsLeagueLevel, prefix: "League ");
        CaptainsLeagueUIStateChanger.Add(inner.SceneObject, leagueLevel.SceneObject, level.SceneObject, needsLevel: true);

        UiImage badge = face.Transform.AddImage("ui/badge_red", new Vector2(134f, 142f), new Vector2(116f, 76f));
        UiImage times = badge.Transform.AddIcon("home/times_2", 70f);
        face.SceneObject.AddComponent<PlayButtonLevelDifficultyVisual>(v =>
        {
            v.Text = hard;
            v.CounterText = play;
            v.Badge = badge.SceneObject;
            v.BadgeTextImage = times;
            v.BadgeBGImage = badge;
            v.LooksAhead = true;
            // The pair for hard levels is read from the images just built, so they must exist
            // before this call.
            v.HardBadge = (times.Sprite!, badge.Sprite!);
            v.SuperHardBadge = (Kit.GetSprite("home/times_3"), Kit.GetSprite("ui/badge_violet"));
        });
        return face.AsButton();
    }

    /// <summary>The side that faces away is switched off, and so can't be pressed.</summary>
    private void Flip(float degrees)
    {
        m_inner.LocalEulerAngles = new Vector3(degrees, 0f, 0f);
        // The sides change when the wheel is seen edge on: from 0 to 180 the back appears past 90,
        // and from 180 to 360 the front returns at 270.
        bool showsBack = degrees is > 90f and < 270f;
        m_back.SetActive(showsBack);
        Button.SceneObject.SetActive(!showsBack);
    }

    private void KillTweens()
    {
        m_scaleTween.Kill();
        m_flipTween.Kill();
        m_homeBgTween.Kill();
    }
}
