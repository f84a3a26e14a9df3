using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>One kind of item at one level of its chain.</summary>
public class ItemTemplate : DataAsset
{
    [Designer(Min = 1)]
    private int m_width = 1;

    [Designer(Min = 1)]
    private int m_height = 1;

    [Designer]
    private int m_goalCount = 1;

    [Designer]
    private Layer m_layer;

    [Designer]
    private Overridable<Layer> m_renderLayer;

    [Designer]
    private Overridable<int> m_renderOrderInLayer;

    [Designer]
    private CollisionLayer m_additionalCollisionLayers;

    [Designer]
    private bool m_includeSelfInCollisionLayers = true;

    [Designer]
    private BoardFlagsOld m_flagsOld;

    [Designer]
    private ExtendedBoardFlags m_flags;

    [Designer]
    private List<StringKeyValuePair> m_customParameters = [];

    [Designer]
    public string AnalyticsName { get; set; } = "na";

    /// <summary>The template's id. Levels name templates by it.</summary>
    [Designer]
    public int Guid { get; set; }

    [Designer]
    public ItemChain Chain { get; set; } = null!;

    /// <summary>The template's place in its chain.</summary>
    [Designer]
    public int Level { get; set; } = 1;

    [Designer]
    public Sprite? Icon { get; set; }

    [Designer]
    public float IconScale { get; set; } = 1f;

    [Designer]
    public Vector3 GraphicOffset { get; set; }

    [Designer]
    public float ZOffsetPerX { get; set; }

    [Designer]
    public float ZOffsetPerY { get; set; }

    /// <summary>Shown in the row of goals.</summary>
    [Designer]
    public Sprite? GoalIcon { get; set; }

    [Designer]
    public float ScoreMultiplier { get; set; } = 1f;

    [Designer]
    public bool BringFrontOnSpawn { get; set; } = true;

    /// <summary>For items that answer a tap in their own way, without the shake and the sound of a refusal.</summary>
    [Designer]
    public bool OverridePingOnTouch { get; set; }

    [Designer]
    public GraphicDefinition GraphicDefinition { get; set; } = new() { Type = GraphicType.StaticSprite };

    /// <summary>The behaviours of the items, in the order in which they are set up.</summary>
    [Designer]
    public TemplateComponent[] Components { get; set; } = [];

    public ChainId ChainId => Chain.Guid;

    public int Width => m_width;

    public int Height => m_height;

    [PublicAPI]
    public Vector2Int SizeVec => new(m_width, m_height);

    public int GoalCount => m_goalCount;

    public Layer Layer => m_layer;

    /// <summary>The layer in which the items are drawn.</summary>
    public Layer RenderLayer => m_renderLayer ? m_renderLayer.Value : m_layer;

    public int RenderOrderInLayer => m_renderOrderInLayer ? m_renderOrderInLayer.Value : 1;

    public CollisionLayer CollisionLayers =>
        m_additionalCollisionLayers | (m_includeSelfInCollisionLayers ? (CollisionLayer)(1 << (int)m_layer) : CollisionLayer.None);

    public BoardFlags Flags => m_flags.Value;

    /// <summary>Fills the record of a new item, puts it on the board and sets its components up.</summary>
    public virtual void RuntimeInitialize(
        Item item, ItemAddress address, ItemManager itemManager, BoardManager boardManager, EventManager eventManager, bool isInternal)
    {
        FillRecord(ref item.Data, address, isInternal);
        boardManager.SetItem(address, item, isInternal);
        for (int i = 0; i < Components.Length; i++)
        {
            if (Components[i] is { } component)
                component.RuntimeInitialize(item, this, itemManager, eventManager);
            else
                EngineLog.Exception(new InvalidOperationException($"Component was null: {this}, {i} / {Components.Length}"), this);
        }
    }

    /// <inheritdoc cref="RuntimeInitialize(Item, ItemAddress, ItemManager, BoardManager, EventManager, bool)"/>
    public void RuntimeInitialize(Item rewardItem, ItemAddress address, GameSession session, bool isInternal) =>
        RuntimeInitialize(rewardItem, address, session.ItemManager, session.BoardManager, session.EventManager, isInternal);

    /// <exception cref="InvalidOperationException">The template has no such component.</exception>
    public T GetComponent<T>() => TryGetComponent<T>(out T? component)
        ? component
        : throw new InvalidOperationException($"Cannot find template component of type {typeof(T).FullName}");

    public bool TryGetComponent<T>([MaybeNullWhen(false)] out T component)
    {
        foreach (TemplateComponent candidate in Components)
        {
            if (candidate is not T match)
                continue;
            component = match;
            return true;
        }

        component = default;
        return false;
    }

    /// <returns>The parameter's text, or the default where it is missing or blank.</returns>
    [PublicAPI]
    public string GetCustomParameter(string key, string defaultValue)
    {
        string? value = m_customParameters.Find(pair => pair.Key == key).Value;
        return string.IsNullOrWhiteSpace(value) ? defaultValue : value;
    }

    /// <summary>Takes the flags from the field that held them when there were only 32.</summary>
    [PublicAPI]
    public void MigrateFlags() => m_flags = new ExtendedBoardFlags((BoardFlags)(uint)m_flagsOld);

    /// <summary>Drops the bits that no flag has.</summary>
    [PublicAPI]
    public void RecalculateFlags() =>
        m_flags = new ExtendedBoardFlags(Enum.GetValues<BoardFlags>().Aggregate((all, flag) => all | flag) & Flags);

    /// <summary>
    /// Gives this copy of a template what a level has for it. A component replaces those of its class; a class that the
    /// template lacks is not added.
    /// </summary>
    /// <exception cref="DesignerDataException">There is no such class of components, or the values don't fit.</exception>
    internal void ApplyOverrides(ItemLevelOverrideData itemOverride)
    {
        m_width = itemOverride.Width;
        m_height = itemOverride.Height;
        foreach ((string type, string json) in itemOverride.ComponentTypes.Zip(itemOverride.Components))
        {
            TemplateComponent component = EngineHost.Current.Data.Create<TemplateComponent>(type, json, $"{type} of {Name}");
            Components = [.. Components];
            for (int i = 0; i < Components.Length; i++)
            {
                if (Components[i] is null)
                    EngineLog.Error($"Template component was null: {Name}, {i} / {Components.Length}", this);
                else if (Components[i].GetType().Name == type)
                    Components[i] = component;
            }
        }
    }

    protected override void OnLoaded() => GraphicDefinition.Prefab?.CheckStaysWith(this);

    private void FillRecord(ref ItemData data, ItemAddress address, bool isInternal)
    {
        data.TemplateGuid = Guid;
        data.Chain = ChainId;
        data.Level = Level;
        data.Width = m_width;
        data.Height = m_height;
        data.GoalCount = m_goalCount;
        data.Flags |= Flags;
        data.Layer = m_layer;
        data.CollisionLayers = CollisionLayers;
        data.Address = address;
        data.IconScale = IconScale;
        data.SendObstacleLeftEvents = Chain.SendObstacleLeftEvents;
        data.IsInternallyCreated = isInternal;
    }
}
