using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Toybox;

/// <summary>A goal above the board: how many items of a kind are still to be collected.</summary>
internal sealed class GoalPlate : Component
{
    private UiText m_number = null!;
    private UiImage m_check = null!;
    private TimelinePlayer m_pop = null!;

    /// <summary>Items that are on their way here already.</summary>
    private int m_expected;
    private int m_left;

    public UiImage Icon { get; private set; } = null!;

    public ToyItemKind Kind { get; private set; } = null!;

    public bool IsDone => m_left == 0;

    public static GoalPlate Add(Transform row)
    {
        UiImage plate = row.AddImage("ui/goal_plate", Vector2.Zero, new Vector2(156f, 168f));
        RectTransform content = plate.Transform.AddRect("Content", Vector2.Zero, Vector2.Zero);
        TimelinePlayer pop = content.SceneObject.AddComponent<TimelinePlayer>(p => p.Clip = EngineHost.Current.Assets.Get<AnimationClip>("bump"));
        UiImage icon = content.AddImage("board/heart_red", new Vector2(0f, 18f), 0.86f);
        UiText number = content.AddText("", new Vector2(0f, -52f), 50f, UiParts.OnCream);
        UiImage check = content.AddImage("ui/check", new Vector2(0f, -46f), 0.6f);
        return plate.SceneObject.AddComponent<GoalPlate>(g => (g.Icon, g.m_number, g.m_check, g.m_pop) = (icon, number, check, pop));
    }

    public void Begin(ToyItemKind kind, int count)
    {
        Kind = kind;
        Icon.Sprite = kind.Sprite;
        m_expected = 0;
        Show(count);
    }

    /// <summary>Claims an item for this goal, if it still needs one.</summary>
    public bool TryClaim(ToyItemKind kind)
    {
        if (kind != Kind || m_expected == m_left)
            return false;
        m_expected++;
        return true;
    }

    /// <summary>Counts a claimed item that has arrived.</summary>
    public void Collect()
    {
        m_expected--;
        Show(m_left - 1);
    }

    private void Show(int left)
    {
        m_left = left;
        m_number.SetText(left);
        m_number.SceneObject.SetActive(!IsDone);
        m_check.SceneObject.SetActive(IsDone);
        m_pop.Play();
    }
}
