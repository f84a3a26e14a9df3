namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>A stage that makes one cell of its result at a time, in any order and on any thread.</summary>
internal interface IPixelJob
{
    void Execute(int index);
}
