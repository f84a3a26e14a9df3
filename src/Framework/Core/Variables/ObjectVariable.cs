using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Names an engine object for this run.</summary>
public sealed class ObjectVariable : Variable<EngineObject?>
{
    /// <summary>What developers can choose from.</summary>
    [Designer]
    public EngineObject[] Objects { get; set; } = [];

    public IReadOnlyList<string> Names { get; private set; } = [];

    protected override bool ValueEquals(EngineObject? other) => Value == other;

    protected override void OnLoaded()
    {
        Objects = [.. Objects.Where(o => o.Exists())];
        Names = [.. Objects.Select(o => o.Name)];
    }
}
