/*
 * Keeps a lives display in step with LivesManager and the saved counter. Add creates two texts on
 * the heart and hands them, with the main text, to a new component. While a countdown runs, each
 * update calls SetText, which picks what to show and gets the time from GetRemainingTime. Without
 * a countdown the texts are written once and then left alone. Nothing is updated while there is no
 * LivesManager instance.
 */
using System.Numerics;
using System.Text;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Shows the lives, and beside them "FULL", the time to the next life or what is left of unlimited lives.</summary>
public sealed class LivesTextView : Component
{
    public const string InfinitySymbol = "∞";
    public const string FullText = "FULL";

    private bool m_livesCountSet;

    /// <summary>The main text.</summary>
    public UiText Text { get; set; } = null!;

    public UiText UnlimitedText { get; set; } = null!;

    /// <summary>Shows the count.</summary>
    public UiText SecondaryLivesText { get; set; } = null!;

    /// <summary>Shown while lives can be bought.</summary>
    public SceneObject? AddIcon { get; set; }

    public IntVariable LivesCount { get; set; } = null!;

    /// <summary>A clock's hand that moves on by a quarter whenever the main text changes.</summary>
    public Transform? TickTransform { get; set; }

    public static bool IsRegenerating => LivesManager.Instance.IsRegenerating;

    public static bool HasUnlimitedLives => LivesManager.Instance.HasUnlimitedLives;

    /// <summary>Writes the count on the heart and the time into the text.</summary>
    public static LivesTextView Add(UiImage heart, UiText text, SceneObject? addIcon = null)
    {
        float size = heart.RectTransform.Size.Y;
        TextLook look = TextLook.Label.On(Hue.Red).Sized(size * 0.46f);
        UiText count = heart.Transform.AddText("", look, new Vector2(0f, size * 0.04f), size * 0.7f);
        UiText unlimited = heart.Transform.AddText("", look.Sized(size * 0.66f), new Vector2(0f, size * 0.06f), size);
        return text.SceneObject.AddComponent<LivesTextView>(v =>
        {
            v.Text = text;
            v.SecondaryLivesText = count;
            v.UnlimitedText = unlimited;
            v.AddIcon = addIcon;
            v.LivesCount = UserInventory.Default.LivesVariable;
        });
    }

    /// <summary>As in "00:59" or "01:02:05".</summary>
    public static void GetTimeText(float remainingTime, StringBuilder sb)
    {
        // Drops the fraction: 3725.9 becomes 3725, which is 1 hour and a rest of 125 seconds, so
        // "01:02:05".
        int total = (int)remainingTime;
        if (total >= 3600)
            sb.AppendFast(total / 3600, 2).Append(':');
        sb.AppendFastMinSec(total % 3600);
    }

    public void SetText(int lives)
    {
        if (!LivesManager.HasInstance())
            return;
        bool isUnlimited = HasUnlimitedLives;
        // Unlimited lives come first, since starting them also fills the lives and "FULL" would
        // hide the time left.
        bool isFull = lives >= LivesCount.Max && !isUnlimited;
        UnlimitedText.Enabled = isUnlimited;
        // Hidden when lives are missing but no clock runs, because the main text then shows the
        // count itself.
        SecondaryLivesText.Enabled = isFull || (IsRegenerating && !isUnlimited);
        if (isUnlimited)
            UnlimitedText.Text = InfinitySymbol;
        else
            SecondaryLivesText.SetText(lives);

        StringBuilder main = StringBuilderPool.Get();
        if (isFull)
            main.Append(FullText);
        else
            GetRemainingTime(main);
        // Compared before the text is replaced, so that the hand moves only on a visible change
        // and not at each update.
        if (!main.Equals(Text.Layout.Content))
            TickTransform?.JTLocalRotate(TickTransform.LocalRotation * Rotations.FromDegrees(-90f), 0.1f, JTEase.InOutSine);
        Text.SetText(main);
        StringBuilderPool.ClearAndRelease(main);
    }

    /// <summary>Appends the count instead where no clock runs.</summary>
    public void GetRemainingTime(StringBuilder sb)
    {
        LivesManager lives = LivesManager.Instance;
        // The added second makes up for the fraction cut off later: 400 ms gives 1.4 and shows
        // "00:01", not "00:00".
        if (HasUnlimitedLives || IsRegenerating)
            GetTimeText(((HasUnlimitedLives ? lives.UnlimitedCountdownRemainingTimeMs : lives.RegenerationCountdownRemainingTimeMs) / 1000f) + 1f, sb);
        else
            sb.Append(LivesCount.Value);
    }

    protected override void OnUpdate()
    {
        if (!LivesManager.HasInstance())
            return;
        AddIcon?.SetActive(LivesManager.Instance.CanRefill);
        bool isCounting = IsRegenerating || HasUnlimitedLives;
        if (isCounting || !m_livesCountSet)
            SetText(LivesCount.Value);
        // Stays false while a clock runs, so that the first update after it stops writes the final
        // state once more.
        m_livesCountSet = !isCounting;
    }

    /// <summary>
    /// Forces a fresh write at the next update, as the count may have changed while the component
    /// was disabled.
    /// </summary>
    protected override void OnEnabled() => m_livesCountSet = false;
}
