using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Shows a number as so many shields. It follows a counter's text, and so waits with it for a shield that is still flying.</summary>
internal sealed class ShieldRow : Component
{
    private const float Pitch = 53f;
    private const float Rim = 13f;

    /// <summary>No season allows more. Only a damaged save has them.</summary>
    private const int MostLeftOver = 4;

    private readonly IntVariable m_variable = UserInventory.Default.ShieldCountVariable;
    private readonly List<UiImage> m_shields = [];

    private UiText m_count = null!;
    private (int Count, int Max) m_shown;

    /// <param name="place">Of its left end; it grows to the right for the shields that a pass allows.</param>
    public static Pill Add(Transform parent, Vector2 place)
    {
        RectTransform rect = parent.AddImage("ui/pill_small", place, new Vector2(0f, 62f)).RectTransform;
        rect.Pivot = new Vector2(0f, 0.5f);
        UiText count = rect.AddText("", TextLook.Small);
        count.Enabled = false;
        ShieldRow row = rect.SceneObject.AddComponent<ShieldRow>(r => r.m_count = count);
        row.Show(0);
        return new Pill(rect, row.m_shields[0], count, Counter: CounterText.Add(count, row.m_variable));
    }

    protected override void OnLateUpdate()
    {
        if (int.TryParse(m_count.Layout.Content, out int count))
            Show(count);
    }

    private void Show(int count)
    {
        // A season that allowed more may have left some over.
        int max = Math.Max(Math.Min(count, MostLeftOver), m_variable.Max);
        if (m_shown == (count, max))
            return;
        m_shown = (count, max);
        SceneObject.RectTransform.SizeDelta = SceneObject.RectTransform.SizeDelta with { X = (max * Pitch) + (2f * Rim) };
        while (m_shields.Count < max)
            m_shields.Add(Transform.AddIcon("ui/shield", 56f).Pin(Alignment.Left, Rim + ((m_shields.Count + 0.5f) * Pitch)));
        for (int i = 0; i < m_shields.Count; i++)
            (m_shields[i].Enabled, m_shields[i].Sprite) = (i < max, Kit.GetSprite(i < count ? "ui/shield" : "ui/shield_off"));
    }
}
