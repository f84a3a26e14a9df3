using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Animates its object and what hangs below it by the states of a controller. It steps after the updates of other
/// components: triggers set there take effect in the same frame, and late updates see the new pose. It runs whether or
/// not anybody sees the object, because game logic waits for the clips' events.
/// </summary>
[ExecutionOrder(1000)]
public sealed class Animator : Component
{
    private readonly List<(int State, StateCallback Callback)> m_callbacks = [];
    private AnimatorController m_controller = AnimatorController.Empty;
    private AnimatorLayerPlayer[] m_layers = [];
    private double[] m_values = [];
    private Pose? m_pose;

    /// <summary>Triggers that are set, by the index of their parameter.</summary>
    private ulong m_triggers;

    /// <summary>The triggers that were set when the current step began; every layer may use them once.</summary>
    private ulong m_dueTriggers;

    /// <summary>Set it when the component is added; another controller starts from its beginning.</summary>
    public AnimatorController Controller
    {
        get => m_controller;
        set
        {
            m_pose?.Reset();
            m_pose = null;
            m_controller = value;
            m_values = new double[value.Parameters.Count];
            m_layers = new AnimatorLayerPlayer[value.Layers.Length];
            for (int i = 0; i < m_layers.Length; i++)
                m_layers[i] = new AnimatorLayerPlayer(this, value.Layers[i], i);
            Restart();
        }
    }

    /// <summary>Factor on the time of all states; below 0 counts as 0.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>
    /// Goes on where it was when the object becomes active again. Otherwise states and parameters begin anew. Switching
    /// off only the component always keeps them.
    /// </summary>
    public bool KeepsStateWhenInactive { get; set; }

    /// <summary>Gives everything animated its original value back when the object becomes inactive.</summary>
    public bool RestoresPoseWhenInactive { get; set; }

    public IReadOnlyList<AnimatorParameter> Parameters => m_controller.Parameters;

    public int LayerCount => m_layers.Length;

    public float GetLayerWeight(int layer) => m_layers[layer].Weight;

    /// <summary>At 0 the layer's states still change and call back, but show nothing and raise no clip events.</summary>
    public void SetLayerWeight(int layer, float weight) => m_layers[layer].Weight = weight;

    public AnimatorStateInfo GetState(int layer = 0) => m_layers[layer].Info;

    public bool HasState(int state, int layer = 0) => FindState(state, layer) is not null;

    /// <summary>Seconds that the state takes at speed 1, or 0 if there is no such state or layer.</summary>
    public float GetStateLength(int state, int layer = 0) => FindState(state, layer)?.Duration ?? 0f;

    /// <summary>
    /// Enters the state inside this call. Its pose, its callbacks and its events come with the next step; call
    /// <see cref="Advance"/> with 0 to have them at once.
    /// </summary>
    /// <param name="state"><see cref="AnimatorHash"/> of the state's name.</param>
    public void Play(int state, int layer = 0, float normalizedTime = 0f) => CrossFade(state, 0f, layer, normalizedTime);

    /// <inheritdoc cref="Play"/>
    public void CrossFade(int state, float seconds, int layer = 0, float normalizedTime = 0f)
    {
        if (FindState(state, layer) is { } found)
            m_layers[layer].Enter(found, normalizedTime, seconds);
        else
            EngineLog.Warning($"The animator \"{m_controller.Name}\" has no state \"{AnimatorHash.NameOf(state)}\" in layer {layer}.", this);
    }

    /// <summary>Steps the animator by hand, also while it is inactive.</summary>
    public void Advance(float seconds)
    {
        bool wasActive = SceneObject.ActiveInHierarchy;
        seconds *= MathF.Max(0f, Speed);
        m_dueTriggers = m_triggers;
        foreach (AnimatorLayerPlayer layer in m_layers)
        {
            layer.Step(seconds);
            // An event may put the object away, and its pose with it.
            if (SceneObject.ActiveInHierarchy != wasActive)
                return;
        }

        ShowPose(seconds);
    }

    /// <summary>
    /// Back to the beginning: the original pose, the first states, the parameters' first values. Also finds children
    /// that came or went since.
    /// </summary>
    public void Rebind()
    {
        m_pose?.Reset();
        m_pose?.Bind(Transform);
        Restart();
    }

    public bool HasParameter(int parameter, AnimatorParameterType type) => IndexOf(parameter, type) >= 0;

    public void SetTrigger(int parameter)
    {
        if (TryFind(parameter, AnimatorParameterType.Trigger, out int index))
            m_triggers |= 1ul << index;
    }

    public void ResetTrigger(int parameter)
    {
        if (!TryFind(parameter, AnimatorParameterType.Trigger, out int index))
            return;
        m_triggers &= ~(1ul << index);
        m_dueTriggers &= ~(1ul << index);
    }

    public int GetInt(int parameter) => (int)Get(parameter, AnimatorParameterType.Int);

    public void SetInt(int parameter, int value) => Set(parameter, AnimatorParameterType.Int, value);

    public float GetFloat(int parameter) => (float)Get(parameter, AnimatorParameterType.Float);

    public void SetFloat(int parameter, float value) => Set(parameter, AnimatorParameterType.Float, value);

    public bool GetBool(int parameter) => Get(parameter, AnimatorParameterType.Bool) != 0;

    public void SetBool(int parameter, bool value) => Set(parameter, AnimatorParameterType.Bool, value ? 1 : 0);

    /// <summary>Runs the callback whenever this animator enters a state of that name, in any layer.</summary>
    /// <exception cref="ArgumentException">The controller has no such state.</exception>
    public void AddCallback(string state, StateCallback callback)
    {
        int hash = AnimatorHash.Of(state);
        if (!m_layers.Any(l => l.Layer.Find(hash) is not null))
            throw new ArgumentException($"The animator \"{m_controller.Name}\" has no state \"{state}\".", nameof(state));
        m_callbacks.Add((hash, callback));
    }

    /// <summary>Adds this animator's callbacks that are a T to the list, so that their owner can fill them.</summary>
    public void GetCallbacks<T>(List<T> results)
        where T : class
    {
        foreach ((_, StateCallback callback) in m_callbacks)
        {
            if (callback is T found)
                results.Add(found);
        }
    }

    internal float Value(int parameter) => (float)m_values[parameter];

    internal float Value(AnimatorFactor factor) => factor.Parameter < 0 ? factor.Number : Value(factor.Parameter);

    internal bool Holds(in AnimatorCondition condition, ulong usedTriggers) =>
        Parameters[condition.Parameter].Type == AnimatorParameterType.Trigger
            ? (m_dueTriggers & ~usedTriggers & (1ul << condition.Parameter)) != 0
            : condition.Holds(m_values[condition.Parameter]);

    /// <returns>The trigger's bit, or 0 if the parameter is none.</returns>
    internal ulong UseTrigger(int parameter)
    {
        if (Parameters[parameter].Type != AnimatorParameterType.Trigger)
            return 0;
        m_triggers &= ~(1ul << parameter);
        return 1ul << parameter;
    }

    internal void Glide(AnimatorState state, float seconds) => m_pose?.Glide(state.Slots, seconds);

    internal void Announce(AnimatorStateInfo state, int layer)
    {
        for (int i = 0; i < m_callbacks.Count; i++)
        {
            (int hash, StateCallback callback) = m_callbacks[i];
            if (hash != state.Hash)
                continue;
            try
            {
                callback.OnStateEntered(this, state, layer);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception, this);
            }
        }
    }

    protected override void OnEnabled() => ShowPose(0f);

    protected override void OnStart()
    {
        foreach (AnimatorLayerPlayer layer in m_layers)
        {
            foreach (AnimatorState state in layer.Layer.States)
                ClipEventCaller.CheckReceivers(state.Clip, Transform);
        }
    }

    protected override void OnUpdate() => Advance(EngineHost.Current.Clock.DeltaTime);

    protected override void OnDisabled()
    {
        foreach (AnimatorLayerPlayer layer in m_layers)
            layer.Interrupt();
        if (SceneObject.ActiveInHierarchy)
            return;
        if (RestoresPoseWhenInactive)
            m_pose?.Reset();
        if (!KeepsStateWhenInactive)
            Restart();
    }

    private void Restart()
    {
        m_triggers = m_dueTriggers = 0;
        for (int i = 0; i < m_values.Length; i++)
            m_values[i] = Parameters[i].Start;
        foreach (AnimatorLayerPlayer layer in m_layers)
            layer.Restart();
    }

    private void ShowPose(float seconds)
    {
        if (m_pose is null)
        {
            m_pose = new Pose(m_controller.Pose);
            m_pose.Bind(Transform);
        }

        m_pose.Begin();
        foreach (AnimatorLayerPlayer layer in m_layers)
        {
            if (layer.Weight > 0f)
                m_pose.Apply(layer.State.Clip, layer.State.Slots, layer.PoseTime, layer.Weight);
        }

        m_pose.Write(seconds);
    }

    private AnimatorState? FindState(int state, int layer) =>
        (uint)layer < (uint)m_layers.Length ? m_layers[layer].Layer.Find(state) : null;

    private double Get(int parameter, AnimatorParameterType type) =>
        TryFind(parameter, type, out int index) ? m_values[index] : 0;

    private void Set(int parameter, AnimatorParameterType type, double value)
    {
        if (TryFind(parameter, type, out int index))
            m_values[index] = value;
    }

    private bool TryFind(int parameter, AnimatorParameterType type, out int index)
    {
        index = IndexOf(parameter, type);
        if (index < 0)
            EngineLog.Warning($"The animator \"{m_controller.Name}\" has no {type} \"{AnimatorHash.NameOf(parameter)}\".", this);
        return index >= 0;
    }

    private int IndexOf(int parameter, AnimatorParameterType type)
    {
        IReadOnlyList<AnimatorParameter> parameters = Parameters;
        for (int i = 0; i < parameters.Count; i++)
        {
            if (parameters[i].Hash == parameter && parameters[i].Type == type)
                return i;
        }

        return -1;
    }
}
