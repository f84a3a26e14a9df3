/*
 * Binds the generic observer to string variables and adds nothing of its own.
 */
namespace Tallbrook.Framework.Core;

public sealed class StringObserver : BaseObserver<string, StringVariable>;
