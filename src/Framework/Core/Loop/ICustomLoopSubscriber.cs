namespace Tallbrook.Framework.Core;

/// <summary>Something that a stage of the frame calls without being a component.</summary>
public interface ICustomLoopSubscriber;
