namespace Tallbrook.Framework.Core;

public sealed class BoolVariable : Variable<bool>
{
    public void Toggle() => Value = !OwnValue;

    protected override bool ValueEquals(bool other) => other == OwnValue;
}
