/*
 * Travels through the loop's queue by value; a repeat enqueues the changed copy.
 */
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

internal record struct FixedLoopCallbackData(
    FixedLoopCallbackHandle Handle, ContextParams ContextParams, FixedLoopCallback Callback);
