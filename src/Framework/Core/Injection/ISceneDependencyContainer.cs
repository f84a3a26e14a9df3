namespace Tallbrook.Framework.Core;

/// <summary>A container that belongs to a scene.</summary>
public interface ISceneDependencyContainer : IDependencyContainer;
