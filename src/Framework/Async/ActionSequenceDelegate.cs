/*
 * The callback behind ActionSequence, which hands on the promise it returns.
 */
namespace Tallbrook.Framework.Async;

public delegate Promise ActionSequenceDelegate();
