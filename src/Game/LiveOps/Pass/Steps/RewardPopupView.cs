using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The bubble that tells what a column holds, or why it can't be claimed.</summary>
public sealed class RewardPopupView : Component
{
    private const float SlotWidth = 165f;

    /// <summary>The press that closes the bubble must not open it again with its release.</summary>
    private const float SecondsRemembered = 0.3f;

    private readonly List<PoolObject> m_items = [];

    private UiText m_infoText = null!;
    private UiImage m_panel = null!;
    private CityPassRewardColumn? m_column;
    private double m_forgetAt;

    public static RewardPopupView Add(Transform parent, ScrollView list)
    {
        UiImage panel = parent.AddImage("ui/panel", Vector2.Zero, new Vector2(736f, 260f));
        return panel.SceneObject.AddComponent<RewardPopupView>(bubble =>
        {
            (bubble.m_panel, bubble.m_infoText) = (panel, panel.Transform.AddParagraph("", width: 620f));
            list.Scrolled.Add(_ => bubble.Hide(instant: true));
            panel.SceneObject.SetActive(false);
        });
    }

    public void Show(CityPassRewardStepView row, CityPassRewardColumn column)
    {
        bool isAgain = column == m_column && (IsRunning || EngineHost.Current.Clock.Time < m_forgetAt);
        Hide(instant: !isAgain);
        if (isAgain)
            return;

        m_column = column;
        Reward[] rewards = row.Step.Reward.GetRewards(column.IsPremium);
        m_infoText.Text = row.IsClaimed(column.IsPremium) ? "This reward has already been collected!" : rewards.Length == 1 ? "Collect more keys to unlock this reward!" : "";
        bool isList = m_infoText.Text.Length == 0;
        float width = isList ? (rewards.Length * SlotWidth) + 80f : 736f;
        m_panel.RectTransform.SetSize(new Vector2(width, 260f));
        Transform.Position = column.Item.Transform.Position;
        Transform.LocalPosition = new Vector3((Canvas.ReferenceWidth - 40f - width) / (column.IsPremium ? 2f : -2f), Transform.LocalPosition.Y + 215f, 0f);
        SceneObject.SetActive(true);
        for (int place = 0; isList && place < rewards.Length; place++)
        {
            m_items.Add(CityPassRewardItem.Template.RentBelow(Transform));
            m_items[place].Transform.LocalPosition = new Vector3((place - ((rewards.Length - 1) / 2f)) * SlotWidth, 14f, 0f);
            ((CityPassRewardItem)m_items[place].CustomReference!).SetData([rewards[place]], isPremium: false, ChestTier.Tier1);
        }
    }

    public void Hide(bool instant)
    {
        m_forgetAt = instant ? 0 : EngineHost.Current.Clock.Time + SecondsRemembered;
        m_items.ForEach(static item => PrefabPool.TryReturnInstance(item));
        m_items.Clear();
        SceneObject.SetActive(false);
    }

    protected override void OnUpdate()
    {
        if (EngineHost.Current.Input.PointerWentDown && !m_panel.Contains(ViewCamera.Main.PixelToWorld(EngineHost.Current.Input.PointerPosition)))
            Hide(instant: false);
    }
}
