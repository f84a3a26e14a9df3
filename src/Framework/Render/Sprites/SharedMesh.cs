using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <param name="Texture">The sprite's texture when the mesh was made; another one makes the mesh useless.</param>
internal readonly record struct SharedMesh(Mesh Mesh, Texture? Texture);
