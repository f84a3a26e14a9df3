namespace Tallbrook.Framework.Core;

/// <summary>What pools of all item types have in common.</summary>
public abstract class Pool;
