using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The picture of one good in a bundle.</summary>
public sealed class LargeListItemGroupItem : Component
{
    /// <summary>Its picture has the sign of infinity already.</summary>
    private const string UnlimitedLivesKey = "Float_UnlimitedLivesDuration";

    private const float CrowdedScale = 1.15f;

    private UiImage m_itemImage = null!;
    private SceneObject m_infinityObject = null!;

    /// <summary>For a good that is alone in its group.</summary>
    public float BigScaleAmount { get; set; } = 1.4f;

    public static LargeListItemGroupItem Add(Transform parent, float size)
    {
        UiImage image = parent.AddIcon("ui/white", size);
        SceneObject mark = image.Transform.AddIcon("rewards/infinity", size * 0.6f, new Vector2(size * 0.22f, -size * 0.3f)).SceneObject;
        image.Enabled = false;
        mark.SetActive(false);
        return image.SceneObject.AddComponent<LargeListItemGroupItem>(item =>
        {
            item.m_itemImage = image;
            item.m_infinityObject = mark;
        });
    }

    /// <param name="count">How many goods the group has.</param>
    public async Promise Init(ShopVariableWrapper key, bool timed, int count)
    {
        m_itemImage.Sprite = await ShopItemSprites.Current.GetSprite(key.Key);
        m_itemImage.Enabled = m_itemImage.Sprite is not null;
        m_infinityObject.SetActive(timed && key.Key != UnlimitedLivesKey);
        Transform.LocalScale = new Vector3(count < 2 ? BigScaleAmount : count == 2 ? 1f : CrowdedScale);
    }
}
