/*
 * Carries a context text and up to 32 free parameters in an event named "generic_event". Callers
 * add parameters one by one or in bulk, and WriteTo puts them after the base members as the array
 * "generic_parameters".
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>An event for what has no class of its own: a context and any parameters.</summary>
public sealed class GenericAnalyticsEvent(string? context = null) : AnalyticsEvent<GenericAnalyticsEvent>
{
    public const int MAX_PARAM_LENGTH = 32;

    public string context = context ?? NorbelAnalytics.NULL_STR;

    public override string event_name => "generic_event";

    public List<EventParameter> GenericParameters { get; } = new(MAX_PARAM_LENGTH);

    public void AddGenericParameter(EventParameter parameter)
    {
        // With 32 parameters in the list, the next is dropped and logged instead of thrown, so the
        // event can still be sent.
        if (GenericParameters.Count < MAX_PARAM_LENGTH)
        {
            GenericParameters.Add(parameter);
            return;
        }

        Log.ExceptionMainThread(new InvalidOperationException(
            $"GenericAnalyticsEvent: Cannot add more than {MAX_PARAM_LENGTH} parameters. Ignoring parameter {parameter.key}"));
    }

    [PublicAPI]
    public void AddGenericParameters(IEnumerable<EventParameter> parameters)
    {
        foreach (EventParameter parameter in parameters)
            AddGenericParameter(parameter);
    }

    public override void PrepareForMetaWrite()
    {
        base.PrepareForMetaWrite();
        // Added straight to the list, past the limit check, so the array has at least one entry
        // that shows every value member.
        GenericParameters.Add(EventParameter.Default);
    }

    public override void WriteTo(JsonWriter writer)
    {
        base.WriteTo(writer);
        writer.WriteKeyValue("context", context);
        writer.WriteStartParameters("generic_parameters");
        // The list is public and can outgrow the limit: of 33 entries the last isn't written.
        foreach (EventParameter parameter in GenericParameters.Take(MAX_PARAM_LENGTH))
            writer.WriteParameter(parameter);
        writer.WriteEndParameters();
    }
}
