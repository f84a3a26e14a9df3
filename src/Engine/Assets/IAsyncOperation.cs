namespace Tallbrook.Engine.Assets;

/// <summary>Work of the engine that ends in a later frame.</summary>
public interface IAsyncOperation
{
    bool IsDone { get; }
}
