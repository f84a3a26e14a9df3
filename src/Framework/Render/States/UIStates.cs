using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Render;

/// <summary>All states that code asks for by name.</summary>
public sealed class UIStates : DataAsset
{
    /// <exception cref="InvalidOperationException">The scene with the <see cref="UIStateManager"/> is not there yet.</exception>
    public static UIStates Instance => (UIStateManager.HasInstance() ? UIStateManager.Instance.UIStatesDb : null)
        ?? throw new InvalidOperationException("UIStates is not initialized");

    [Designer]
    public UIState[] States { get; set; } = [];

    public UIState? GetState(string varName) => Array.Find(States, state => state.VariableName == varName);
}
