using System.Numerics;
using System.Runtime.InteropServices;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Draws ivy and lets its leaves sway. Matches, blasts and taps send ripples through them, and do nothing else to it.</summary>
[After<BoardInitializer>("because it builds its tiles on the finished board")]
public sealed partial class IvyComponentManager :
    ComponentSystem<Ivy>,
    IEventHandler<ManualMatchCompletedEvent>,
    IEventHandler<AutoMatchCompletedEvent>,
    IEventHandler<BeforeBombDamageEvent>,
    IEventHandler<BoardLateUpdateEvent>
{
    private const float BombWeight = 0.75f;
    private const float LastAge = 0.9999f;
    private const float ShortestStep = 1f / 120f;
    private const float LongestStep = 0.05f;

    /// <summary>Keeps a stopped clock from being divided by.</summary>
    private const float TimeScaleBias = 0.001f;

    private readonly List<Item> m_itemList = [];

    /// <summary>What has happened since the last frame.</summary>
    private readonly List<(int Cell, float Weight)> m_tmpDamagedCells = [];
    private readonly List<IvyForceField> m_forceFields = new(32);

    /// <summary>How much the gusts move a leaf for each unit that it stands out.</summary>
    [Designer]
    private float m_strength = 2f;

    /// <summary>What moves every leaf without a gust.</summary>
    [Designer]
    private float m_baseAmplitude = 0.1f;

    [Designer]
    private float m_additionalForcePerZ = 10f;

    /// <summary>In degrees.</summary>
    [Designer(Min = 0)]
    private float m_maxAmplitude = 5f;

    /// <summary>Higher ones make the gusts rarer.</summary>
    [Designer]
    private float m_power = 2f;

    /// <summary>In radians a second.</summary>
    [Designer]
    private float m_frequency = 15f;

    [Designer(Min = 0)]
    private float m_drag = 20f;

    /// <summary>Gusts for each cell.</summary>
    [Designer]
    private Vector2 m_tiling = new(0.1f);

    /// <summary>Gusts that pass in a second.</summary>
    [Designer]
    private Vector2 m_speed = Vector2.One;

    /// <summary>Of a ring, in seconds.</summary>
    [Designer(Min = 0.01)]
    private float m_life = 1f;

    /// <summary>The strength of a ring in the course of its life.</summary>
    [Designer]
    private Curve m_fadeCurve = Curve.Empty;

    /// <summary>Of a ring of weight 1.</summary>
    [Designer]
    private float m_baseStrength = 200f;

    /// <summary>Half the width of a ring's front, in cells.</summary>
    [Designer]
    private float m_thickness = 1f;

    /// <summary>The cells that a ring spreads in a second.</summary>
    [Designer]
    private float m_speedField = 3f;

    /// <summary>For rings that begin among the leaves.</summary>
    [Designer]
    private AudioClip? m_rustleSound;

    /// <summary>Empty until there are tiles.</summary>
    private float[] m_bakedField = [];
    private float m_time;

    /// <summary>That of the current session.</summary>
    public static IvyComponentManager? Instance { get; private set; }

    /// <summary>The rings that are on their way.</summary>
    [PublicAPI]
    public IReadOnlyList<IvyForceField> ForceFields => m_forceFields;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        Instance = this;
        m_time = 0f;
    }

    /// <summary>Ivy that comes after this gets no tile.</summary>
    public override void LateInitialize(GameSession session)
    {
        base.LateInitialize(session);
        if (m_itemList.Count == 0)
            return;
        try
        {
            FixIvyTileGraphics();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }

        EventManager.AddListener<ManualMatchCompletedEvent>(this);
        EventManager.AddListener<AutoMatchCompletedEvent>(this);
        EventManager.AddListener<BeforeBombDamageEvent>(this);
        EventManager.AddListener<BoardLateUpdateEvent>(this);
        m_itemList.Clear();
    }

    public void ShakeItem(Item item)
    {
        if (item.IsValid)
            ShakeCell(item.Address.Slot, 1f);
    }

    /// <summary>Starts a ring there. Does nothing on a board without tiles.</summary>
    public void ShakeCell(int cell, float weight)
    {
        if (m_bakedField.Length == 0)
            return;
        m_forceFields.Add(new IvyForceField(new Vector2(cell % Width, cell / Width), m_time, m_speedField, m_thickness, m_baseStrength * weight));
        if (BoardManager.TryGetItem(cell, Layer.Overlay, out Item cover) && cover.Template.TryGetComponent<Ivy>(out _))
            Session.AudioManager.QueueAudio(m_rustleSound);
    }

    public void OnEventReceived(ref ManualMatchCompletedEvent evt) => RecordMatch(evt.Cells.AsSpan());

    public void OnEventReceived(ref AutoMatchCompletedEvent evt) => RecordMatch(evt.Cells.AsSpan());

    public void OnEventReceived(ref BeforeBombDamageEvent evt) => m_tmpDamagedCells.Add((evt.TargetCell, BombWeight));

    public void OnEventReceived(ref BoardLateUpdateEvent evt)
    {
        UpdateFields();
        ShakeDamagedCells();
        ExecuteAnimationJob();
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<Ivy> evt) => m_itemList.Add(evt.Item);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_itemList.Clear();
        m_tmpDamagedCells.Clear();
        m_forceFields.Clear();
        m_leafTransforms = [];
        m_defaultAngles = [];
        m_amplitudes = [];
        m_bakedField = [];
        Instance = null;
    }

    /// <summary>A match pushes as hard as a tap, however many cells it has.</summary>
    private void RecordMatch(ReadOnlySpan<int> cells)
    {
        foreach (int cell in cells)
            m_tmpDamagedCells.Add((cell, 1f / cells.Length));
    }

    private void UpdateFields()
    {
        for (int i = m_forceFields.Count - 1; i >= 0; i--)
        {
            IvyForceField ring = m_forceFields[i];
            float age = (m_time - ring.StartTime) / m_life;
            if (age <= LastAge)
            {
                m_forceFields[i] = ring with { Strength = ring.BaseStrength * m_fadeCurve.Evaluate(age) };
                continue;
            }

            m_forceFields[i] = m_forceFields[^1];
            m_forceFields.RemoveAt(m_forceFields.Count - 1);
        }
    }

    private void ShakeDamagedCells()
    {
        foreach ((int cell, float weight) in m_tmpDamagedCells)
            ShakeCell(cell, weight);
        m_tmpDamagedCells.Clear();
    }

    /// <summary>A board full of leaves takes less time than handing them to other threads would.</summary>
    private void ExecuteAnimationJob()
    {
        Clock clock = EngineHost.Current.Clock;
        float scale = clock.TimeScale + TimeScaleBias;
        float step = Math.Clamp(clock.DeltaTime / scale, ShortestStep, LongestStep) * scale;
        m_time += step;

        IvyForceFieldJob rings = new() { ForceFields = CollectionsMarshal.AsSpan(m_forceFields), BakedField = m_bakedField, Time = m_time, Width = Width };
        for (int i = 0; i < m_bakedField.Length; i++)
            rings.Execute(i);

        IvyLeafAnimationJob leaves = new()
        {
            Amplitudes = m_amplitudes,
            DefaultAngles = m_defaultAngles,
            BakedField = m_bakedField,
            Width = Width,
            Height = Height,
            DeltaTime = step,
            Drag = m_drag,
            Angle = m_time * m_frequency,
            Tiling = m_tiling,
            Offset = m_time * m_speed,
            Power = m_power,
            Strength = m_strength,
            AdditionalForcePerZ = m_additionalForcePerZ,
            BaseAmplitude = m_baseAmplitude,
            MaxAmplitude = m_maxAmplitude,
        };
        for (int i = 0; i < m_leafTransforms.Length; i++)
            leaves.Execute(i, m_leafTransforms[i]);
    }
}
