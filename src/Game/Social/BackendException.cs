/*
 * Carries a message about a backend failure as its own type.
 */
namespace Tallbrook.Social;

public sealed class BackendException(string message) : Exception(message);
