using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Which piece of a ladder's line a row has. Ladders begin at the bottom.</summary>
public enum LineType
{
    Start,
    Center,
    End,
}

/// <summary>One step of a ladder of rewards.</summary>
public sealed class DetailsEntry : Component
{
    /// <summary>Has a pool on the home screen. The instances refer to their row.</summary>
    public static readonly PoolTemplate Template =
        new("details_entry", PrefabPool.NeverReturn, static root => root.CustomReference = Build(root.SceneObject.RectTransform), isRect: true);

    private const float Height = 200f;
    private const float LineX = -320f;

    private UiText m_indexText = null!;
    private UiImage m_indexImage = null!;
    private UiImage m_frame = null!;
    private RectTransform m_line = null!;
    private SceneObject m_lockImage = null!;
    private SceneObject m_checkmarkImage = null!;
    private CollectIcon m_collectIcon = null!;

    /// <summary>Lies behind the reward.</summary>
    public RectTransform GlowVfxParent { get; private set; } = null!;

    public static LineType GetLineType(int count, int index) => index == 0 ? LineType.Start : index == count - 1 ? LineType.End : LineType.Center;

    /// <param name="index">Counted from 0.</param>
    public void SetIndex(int index) => m_indexText.SetText(index + 1);

    public void SetLineType(LineType lineType)
    {
        m_line.SizeDelta = m_line.SizeDelta with { Y = lineType == LineType.Center ? Height : Height / 2f };
        m_line.AnchoredPosition = new Vector2(LineX, (LineType.Center - lineType) * Height / 4f);
    }

    /// <summary>A step that was reached has a tick in place of its reward.</summary>
    public void SetLocked(bool isLocked)
    {
        m_indexImage.Sprite = Kit.GetSprite(isLocked ? "ui/round_violet" : "ui/round_green");
        m_frame.Sprite = Kit.GetSprite(isLocked ? "ui/row" : "ui/row_own");
        m_lockImage.SetActive(isLocked);
        m_collectIcon.SceneObject.SetActive(isLocked);
        m_checkmarkImage.SetActive(!isLocked);
    }

    /// <summary>Marks the step that the player is working on.</summary>
    public void CloseLockImage()
    {
        m_lockImage.SetActive(false);
        m_frame.Sprite = Kit.GetSprite("ui/row_gold");
    }

    public void SetReward(Reward[] rewards, bool isLocked, bool enableClick)
    {
        m_collectIcon.SetData(LiveOpsTournamentUtility.ToCollectIconData(rewards, enableClick, useChest: true, giftIndex: 0));
        m_collectIcon.SceneObject.SetActive(isLocked);
    }

    /// <summary>The texts come last and look alike, so that a row takes few draws.</summary>
    private static DetailsEntry Build(RectTransform row)
    {
        row.SizeDelta = new Vector2(PopupKit.InnerWidth, Height);
        return row.SceneObject.AddComponent<DetailsEntry>(entry =>
        {
            UiImage line = row.AddImage("ui/white", new Vector2(LineX, 0f), new Vector2(20f, Height));
            line.Color = Color.FromHex("#b98a4e");
            entry.m_line = line.RectTransform;
            entry.m_indexImage = row.AddIcon("ui/round_violet", 116f, new Vector2(LineX, 0f));
            entry.m_frame = row.AddImage("ui/row", new Vector2(80f, 0f), new Vector2(620f, Height - 20f));
            Transform frame = entry.m_frame.Transform;
            entry.GlowVfxParent = frame.AddRect("Glow", new Vector2(-90f, 6f), Vector2.Zero);
            entry.m_lockImage = frame.AddIcon("ui/lock", 80f, new Vector2(230f, 4f)).SceneObject;
            entry.m_checkmarkImage = frame.AddIcon("ui/check", 110f).SceneObject;
            entry.m_collectIcon = CollectIcon.AddOnCream(frame, 130f, new Vector2(-90f, 6f));
            entry.m_indexText = row.AddText("", TextLook.Label, new Vector2(LineX, 5f), 90f);
        });
    }
}
