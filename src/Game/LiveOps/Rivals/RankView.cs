using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>A rank as a number, or as a medal for the first three.</summary>
public sealed class RankView : Component
{
    private static readonly string[] s_medals = ["ui/rank_1", "ui/rank_2", "ui/rank_3"];

    private UiText m_rankText = null!;
    private UiImage[] m_badgeImages = [];

    /// <param name="textParent">Takes the text in place of the parent, and lies where that does.</param>
    public static RankView Add(Transform parent, Vector2 place = default, float size = 110f, Transform? textParent = null)
    {
        RectTransform root = parent.AddRect("Rank", place, new Vector2(size));
        UiText text = textParent?.AddText("", TextLook.Number, place, size) ?? root.AddText("", TextLook.Number, width: size);
        return root.SceneObject.AddComponent<RankView>(view =>
        {
            view.m_rankText = text;
            view.m_badgeImages = Array.ConvertAll(s_medals, medal => root.AddIcon(medal, size));
        });
    }

    /// <summary>Below 1 it shows nothing.</summary>
    public void SetRank(int rank)
    {
        m_rankText.Enabled = rank > m_badgeImages.Length;
        m_rankText.SetText(rank);
        foreach ((int index, UiImage badge) in m_badgeImages.Index())
            badge.Enabled = index + 1 == rank;
    }
}
