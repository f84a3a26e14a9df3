/*
 * Binds the generic observer to float variables and adds nothing of its own.
 */
namespace Tallbrook.Framework.Core;

public sealed class FloatObserver : BaseObserver<float, FloatVariable>;
