/*
 * Each frame the time left until the end date is cut to whole seconds, and the text is rewritten
 * only when that number changes. Add builds the parts, SetEndDate starts or restarts the
 * countdown, and OnUpdate drives both the text and the rocking. Without an end date only the
 * rocking runs, unless InitialFreeze holds it.
 */
using System.Numerics;
using System.Text;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Counts down to the end of an event beside a little clock that rocks until then.</summary>
public sealed class Clock : Component
{
    private const string FinishedText = "FINISHED";
    private const float RockDegrees = 8f;
    /// <summary>
    /// Differs from every count and from the -1 of a finished countdown, so the first Show after
    /// SetEndDate gets past the comparison.
    /// </summary>
    private const long NothingShown = long.MinValue;

    private UiText m_timerText = null!;
    private Transform m_animation = null!;
    private DateTime m_endDate;
    private bool m_isInitialized;
    private bool m_isFinished;
    private float m_phase;
    private long m_shownSeconds = NothingShown;

    /// <summary>Raised when a countdown runs out before the player's eyes.</summary>
    public event Action? RanOut;

    /// <summary>The little clock stands still until there is an end date.</summary>
    public bool InitialFreeze { get; set; }

    /// <summary>
    /// Overwritten by Show while UseDynamicStyle is on.
    /// </summary>
    public bool UseLetterInView { get; set; } = true;

    /// <summary>Letters while a whole day is left, digits from then on.</summary>
    public bool UseDynamicStyle { get; set; } = true;

    /// <summary>
    /// Must match the end date: subtracting DateTimes ignores their kind.
    /// </summary>
    public bool UseUtc { get; set; }

    public bool IsTicking { get; private set; }

    public DateTime Now => UseUtc ? EngineHost.Current.Clock.UtcNow : EngineHost.Current.Clock.LocalNow;

    public static Clock Add(Transform parent, Vector2 place = default, float width = 200f)
    {
        Pill pill = parent.AddCountdown(null, place, width);
        return pill.Rect.SceneObject.AddComponent<Clock>(clock =>
        {
            clock.m_timerText = pill.Text;
            clock.m_animation = pill.Icon.Transform;
        });
    }

    public void SetEndDate(DateTime endDate)
    {
        m_endDate = endDate;
        m_isInitialized = true;
        m_isFinished = false;
        IsTicking = true;
        m_shownSeconds = NothingShown;
    }

    /// <summary>Stops until the next <see cref="SetEndDate"/>.</summary>
    public void FinishClock()
    {
        m_isFinished = true;
        ShowFinished();
    }

    protected override void OnCreated()
    {
        // An end date set before creation keeps its state.
        if (!m_isInitialized)
        {
            m_isFinished = false;
            IsTicking = !InitialFreeze;
        }
    }

    protected override void OnUpdate()
    {
        if (m_isInitialized && !m_isFinished)
            Show(m_endDate - Now);
        if (!IsTicking)
            return;
        // Half a turn of phase a second makes a full swing last two seconds; the remainder keeps
        // the phase small.
        m_phase = (m_phase + (EngineHost.Current.Clock.DeltaTime * MathF.PI)) % MathF.Tau;
        m_animation.LocalRotation = Rotations.FromDegrees(RockDegrees * MathF.Sin(m_phase));
    }

    private void Show(TimeSpan remaining)
    {
        // With 0.4 seconds left this is 0 and still counts; at zero or below it is -1.
        long seconds = remaining > TimeSpan.Zero ? (long)remaining.TotalSeconds : -1;
        if (seconds == m_shownSeconds)
            return;
        // Read before the field changes. A date that had already passed when it was set finishes
        // without RanOut.
        bool wasCounting = m_shownSeconds >= 0;
        m_shownSeconds = seconds;
        if (UseDynamicStyle)
            UseLetterInView = remaining.Days > 0;
        if (seconds < 0)
        {
            // Comes before RanOut, so a handler that calls SetEndDate leaves the clock ticking.
            ShowFinished();
            if (wasCounting)
                RanOut?.Invoke();
            return;
        }

        StringBuilder text = StringBuilderPool.Get();
        UIUtility.GetTimeString(remaining, UseLetterInView, text);
        m_timerText.SetText(text);
        StringBuilderPool.ClearAndRelease(text);
    }

    private void ShowFinished()
    {
        m_timerText.Text = FinishedText;
        IsTicking = false;
    }
}
