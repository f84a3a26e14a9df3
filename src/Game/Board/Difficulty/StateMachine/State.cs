using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>How the player is doing, and what he gets for it. The values of the running state are kept in a <see cref="Context"/>.</summary>
public sealed class State : DataAsset
{
    /// <summary>Without it the levels have the difficulty that they name themselves.</summary>
    [Designer]
    public bool ProvideConfig { get; set; } = true;

    [Designer]
    public ConditionalTreeNode<ConditionalResult>? ConfigSelector { get; set; }

    [Designer]
    public List<StateField> Fields { get; set; } = [];

    [Designer]
    public List<StateAction> Actions { get; set; } = [];

    /// <summary>The first one that is open is taken.</summary>
    [Designer]
    public List<Transition> Transitions { get; set; } = [];

    /// <summary>The values that the state begins with.</summary>
    /// <exception cref="KeyNotFoundException">The payload names a value that neither the state nor the game has.</exception>
    public Context CreateContext(IEnumerable<PayloadData> payload)
    {
        Context context = new();
        foreach (StateField field in Fields)
            context.SetValue(field.Name, field.Default);
        foreach (PayloadData data in payload)
        {
            context.GetValue(data.Name);
            context.SetValue(data.Name, data.Value);
        }

        return context;
    }

    /// <summary>The difficulty for the next level, or null if the state has none to offer.</summary>
    public DifficultyConfigGroup? GetConfigGroup(Context context)
    {
        if (!ProvideConfig || ConfigSelector?.Evaluate(context) is not { } result)
            return null;
        string choice = $"State {Name} config group {result.ConfigGroup.Name}";
        FSMLog.Trace(() => $"{choice}:{ConfigSelector.Describe(context)}");
        foreach (StateAction action in result.OnSelected)
        {
            FSMLog.Log($"{choice} onSelected action: {action}");
            try
            {
                action.Execute(this, context);
            }
            catch (Exception exception)
            {
                FSMLog.Exception($"{choice} onSelected action failed", exception);
            }
        }

        return result.ConfigGroup;
    }
}
