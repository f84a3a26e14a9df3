using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.LiveOps;

/// <summary>
/// The way to an event at home: a button with its countdown and a badge. It shows itself while the event is on, and asks for that
/// whenever the steps of the home screen begin or end.
/// </summary>
public sealed class EventMedallion : Component
{
    private Func<bool> m_isOn = null!;
    private Func<DateTime?> m_getEnd = null!;
    private Clock m_clock = null!;
    private UiText m_badge = null!;

    public SoundingButton Button { get; private set; } = null!;

    /// <summary>Empty without a badge.</summary>
    public string Badge
    {
        get => m_badge.Text;
        set
        {
            m_badge.Text = value;
            m_badge.Transform.Parent!.SceneObject.SetActive(value.Length > 0);
        }
    }

    /// <param name="getEnd">Without an end there is no countdown.</param>
    public static EventMedallion Add(Transform column, string icon, MedallionGround ground, Hue badge, Func<bool> isOn, Func<DateTime?> getEnd)
    {
        RectTransform root = column.AddRect("Event", Vector2.Zero, new Vector2(152f));
        SoundingButton button = root.AddMedallion(icon, ground);
        return root.SceneObject.AddComponent<EventMedallion>(medallion =>
        {
            medallion.Button = button;
            medallion.m_isOn = isOn;
            medallion.m_getEnd = getEnd;
            medallion.m_clock = Clock.Add(button.Transform, new Vector2(0f, -88f), 170f);
            medallion.m_badge = button.Transform.AddBadge("", badge, new Vector2(58f, 58f));
            medallion.Badge = "";
        });
    }

    /// <summary>Has a rank on the badge read anew when the event is opened, when it runs out and with the steps: rivals go on by themselves.</summary>
    public void FollowRivals(Action showRank)
    {
        Button.Clicked.Add(ShowAgain);
        m_clock.RanOut += ShowAgain;
        this.Listen<MainSequenceStartedEvent>(ShowAgain);

        void ShowAgain()
        {
            if (Badge.Length > 0)
                showRank();
        }
    }

    /// <returns>Whether it is shown.</returns>
    public bool Refresh()
    {
        bool isOn = m_isOn();
        DateTime? end = isOn ? m_getEnd() : null;
        if (end is { } date)
            m_clock.SetEndDate(date);
        m_clock.SceneObject.SetActive(end is not null);
        SceneObject.SetActive(isOn);
        return isOn;
    }

    protected override void OnCreated()
    {
        this.Listen<MainSequenceStartedEvent>(() => Refresh());
        this.Listen<MainSequenceFinishedEvent>(() => Refresh());
    }

    protected override void OnStart() => Refresh();
}
