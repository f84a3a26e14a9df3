namespace Tallbrook.ContentBuilder;

/// <summary>One piece of the content. It is baked again when the bytes or the paths of its inputs change.</summary>
/// <param name="Name">Unique, and stable from build to build.</param>
/// <param name="Inputs">Paths of everything that decides the result, the baking code included.</param>
internal sealed record BakeJob(string Name, IReadOnlyList<string> Inputs, Action<BakeOutput> Bake);
