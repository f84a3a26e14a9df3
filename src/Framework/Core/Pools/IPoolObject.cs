namespace Tallbrook.Framework.Core;

/// <summary>Marks what a <see cref="PrefabPool"/> hands out.</summary>
public interface IPoolObject;
