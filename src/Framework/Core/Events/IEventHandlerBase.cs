namespace Tallbrook.Framework.Core;

/// <summary>What listeners of all kinds have in common.</summary>
public interface IEventHandlerBase;
