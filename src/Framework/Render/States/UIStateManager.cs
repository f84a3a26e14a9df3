using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Shows what the active states list. An identity that the old and the new state of a layer have in common stays as it
/// is. Showing and hiding go on after the calls have returned.
/// </summary>
public sealed partial class UIStateManager : SingletonBehaviour<UIStateManager>
{
    /// <summary>How many active states show an identity.</summary>
    private readonly Dictionary<UIIdentity, int> m_activeIdentities = new(10);
    private readonly Dictionary<UILayer, UIState> m_activeStates = new(5);

    [Designer]
    public UIStates? UIStatesDb { get; set; }

    /// <summary>Makes it the active state of the layer, in place of the one that is there.</summary>
    public void AddState(UIState state, UILayer layer)
    {
        EngineLog.Info($"Adding state {state.Name} to layer {layer}");
        state = state.Original;
        UIState? old = m_activeStates.GetValueOrDefault(layer);
        if (old == state)
        {
            EngineLog.Error($"State {state.Name} is already active on layer {layer}");
            return;
        }

        ValidateParameters();
        AddIdentities(state);
        if (old is not null)
        {
            EngineLog.Info($"Clearing old state {old.Name}");
            RemoveIdentities(old);
        }

        m_activeStates[layer] = state;
        EngineLog.Info($"State {state.Name} added to layer {layer}");
    }

    /// <summary>Does nothing unless it is the active state of the layer.</summary>
    public void RemoveState(UIState state, UILayer layer)
    {
        if (m_activeStates.GetValueOrDefault(layer) != state.Original)
            return;
        ValidateParameters();
        RemoveIdentities(state.Original);
        m_activeStates.Remove(layer);
    }

    /// <summary>Whether some active state shows the identity.</summary>
    public bool IsIdentityOpen(UIIdentity? identity) => identity.Exists() && m_activeIdentities.ContainsKey(identity.Original);

    protected override void OnCreated() => SetupInstance(persistOnLoad: true);

    private static void SetIdentityVisibility(UIIdentity identity, bool visible)
    {
        if (identity.Owner is { IsDestroyed: false } owner)
            owner.SetVisibility(identity, visible).Forget();
        else
            Log.Exception(new InvalidOperationException($"UI identity {identity.Name} has no owner, cannot set visibility to {visible}"));
    }

    private void AddIdentities(UIState newState)
    {
        foreach (UIIdentity? listed in newState.Identities)
        {
            if (!listed.Exists())
            {
                Log.Exception(new InvalidOperationException("UI identity is null, add failed"));
                continue;
            }

            UIIdentity identity = listed.Original;
            int count = m_activeIdentities.GetValueOrDefault(identity);
            m_activeIdentities[identity] = count + 1;
            if (count == 0)
                SetIdentityVisibility(identity, true);
        }
    }

    private void RemoveIdentities(UIState oldState)
    {
        foreach (UIIdentity? listed in oldState.Identities)
        {
            if (!listed.Exists())
            {
                Log.Exception(new InvalidOperationException("UI identity is null, remove failed"));
                continue;
            }

            UIIdentity identity = listed.Original;
            if (!m_activeIdentities.TryGetValue(identity, out int count))
                continue;
            if (count > 1)
            {
                m_activeIdentities[identity] = count - 1;
                continue;
            }

            m_activeIdentities.Remove(identity);
            SetIdentityVisibility(identity, false);
        }
    }
}
