namespace Tallbrook.Framework.Render;

/// <summary>Tells the builder what the material differs in from its factory's default one.</summary>
/// <param name="context">What was given to <see cref="MaterialFactory.BuildMaterial{T}(Engine.Graphics.Material?, T, MaterialBuilderDelegate{T}?)"/>.</param>
public delegate void MaterialBuilderDelegate<in T>(MaterialBuilder builder, T context);
