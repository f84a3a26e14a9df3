/*
 * Draws an integer variable as a row of icons, as many as its maximum, with the first ones lit up
 * to the current value. Add builds the row with a hidden text for the counter; OnLateUpdate reads
 * that text back and repaints the icons when the number has changed.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Shows a number as so many shields. It follows a counter's text, and so waits with it for a shield that is still flying.</summary>
internal sealed class ShieldRow : Component
{
    private const float Pitch = 53f;

    private UiText m_count = null!;
    private UiImage[] m_shields = [];
    /// <summary>
    /// No count of shields is -1, so the first number read gets painted, even 0.
    /// </summary>
    private int m_shown = -1;

    public static Pill Add(Transform parent, Vector2 place)
    {
        IntVariable variable = Variable.Get<IntVariable>("Int_Shield");
        RectTransform rect = parent.AddImage("ui/pill_small", place, new Vector2((variable.Max * Pitch) + 26f, 62f)).RectTransform;
        // The icons are centred on the pill: a maximum of 3 puts them at -53, 0 and 53.
        UiImage[] shields = [.. Enumerable.Range(0, variable.Max).Select(i => rect.AddIcon("ui/shield", 56f, new Vector2((i - ((variable.Max - 1) / 2f)) * Pitch, 0f)))];
        UiText count = rect.AddText("", TextLook.Small);
        count.Enabled = false;
        rect.SceneObject.AddComponent<ShieldRow>(r => (r.m_count, r.m_shields) = (count, shields));
        return new Pill(rect, shields[0], count, Counter: CounterText.Add(count, variable));
    }

    protected override void OnLateUpdate()
    {
        if (!int.TryParse(m_count.Layout.Content, out int count) || count == m_shown)
            return;
        m_shown = count;
        for (int i = 0; i < m_shields.Length; i++)
            m_shields[i].Sprite = Kit.GetSprite(i < count ? "ui/shield" : "ui/shield_off");
    }
}
