namespace Tallbrook.Framework.Async;

/// <summary>
/// Thrown inside an asynchronous method to end it without an outcome: its promise never completes, and whoever awaits
/// it never goes on.
/// </summary>
public class AbortContinuationException : Exception;
