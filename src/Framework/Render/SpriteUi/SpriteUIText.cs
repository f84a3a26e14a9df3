using System.Text;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Framework.Render;

/// <summary>Text in the rect of its object. Whoever colours the text itself colours the element.</summary>
public sealed class SpriteUIText : SpriteUIElement
{
    /// <summary>What the text shows: the element's colour as faded by the groups.</summary>
    private Color m_finalColor = Color.White;

    /// <summary>The one on the object, or added at the first use.</summary>
    public WorldText TextMesh => field ??= SceneObject.GetComponent<WorldText>() ?? SceneObject.AddComponent<WorldText>();

    /// <inheritdoc cref="TextMesh"/>
    public SortingGroup SortingGroup => field ??= SceneObject.GetComponent<SortingGroup>() ?? SceneObject.AddComponent<SortingGroup>();

    public Transform TextMeshTransform => TextMesh.Transform;

    public string Text
    {
        get => TextMesh.Text;
        set => TextMesh.Text = value;
    }

    public override Color Color
    {
        get
        {
            AdoptTextColor();
            return base.Color;
        }

        set
        {
            AdoptTextColor();
            base.Color = value;
        }
    }

    /// <summary>Takes the builder's characters without making a string.</summary>
    public void SetText(StringBuilder text) => TextMesh.SetText(text);

    public void SetText(string text) => TextMesh.Text = text;

    /// <summary>Puts the text above everything in the group.</summary>
    public void SetSortingGroup(SortingGroup sortingGroup)
    {
        EngineLog.Info($"Setting sorting group {sortingGroup} for {SceneObject.Name}");
        TextMesh.SortingLayer = SortingUtility.OffsetSortingLayer(sortingGroup.SortingLayer, 1);
        TextMesh.SortingOrder = sortingGroup.SortingOrder + 1;
    }

    protected override void SetFinalColor(Color finalColor) => TextMesh.Color = m_finalColor = finalColor;

    protected override void OnEnabled() => TextMesh.Enabled = true;

    protected override void OnLateUpdate()
    {
        AdoptTextColor();
        base.OnLateUpdate();
    }

    protected override void OnDisabled() => TextMesh.Enabled = false;

    private void AdoptTextColor()
    {
        // While a recipe sets the element up there is no text yet.
        if (SceneObject is null || TextMesh.Color == m_finalColor)
            return;
        m_finalColor = TextMesh.Color;
        base.Color = m_finalColor;
    }
}
