/*
 * Turns the JSON of one animator controller into an AnimatorController, and stops with a fault
 * tied to the offending element when the text breaks a rule. Read goes from parameters to layers,
 * states, transitions and conditions, and turns names into array indexes on the way. Parameters
 * must be read first, because conditions, factors and time fields are looked up among them. Clips
 * are held by the state, taken from the asset store or left empty, and the tracks of them all are
 * registered in one pose that the finished controller receives.
 */
using System.Globalization;
using System.Text.Json;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Reads animator controllers. Parameters are written "trigger" or "float 1" (type and first value), conditions "Tap",
/// "!IsOpen" or "level >= 2", several with commas between. A state names its clip or holds it.
/// </summary>
internal sealed class AnimatorReader(JsonSource source, AssetStore assets)
{
    /// <summary>Triggers are kept as bits of one number.</summary>
    private const int MostParameters = 64;

    /// <summary>
    /// The keys must match the middle word of a condition exactly, so "==" is refused.
    /// </summary>
    private static readonly Dictionary<string, AnimatorComparison> s_comparisons = new()
    {
        ["="] = AnimatorComparison.Equal,
        ["!="] = AnimatorComparison.NotEqual,
        ["<"] = AnimatorComparison.Less,
        ["<="] = AnimatorComparison.LessOrEqual,
        [">"] = AnimatorComparison.Greater,
        [">="] = AnimatorComparison.GreaterOrEqual,
    };

    private readonly ClipReader m_clips = new(source, assets);
    /// <summary>
    /// Shared by the states of all layers; ReadState adds each clip to it and keeps the returned
    /// slots, so it is complete only once the last layer has been read.
    /// </summary>
    private readonly PoseLayout m_pose = new();
    /// <summary>
    /// An index into this array is how conditions, factors and states refer to a parameter, so its
    /// order must not change after the first layer is read.
    /// </summary>
    private AnimatorParameter[] m_parameters = [];

    public AnimatorController Read(string name)
    {
        JsonElement json = source.Root;
        source.Expect(json, "parameters", "layers");
        if (json.TryGetProperty("parameters", out JsonElement parameters))
            m_parameters = [.. source.Fields(parameters).Select(ReadParameter)];
        if (m_parameters.Length > MostParameters)
            throw source.Fault(parameters, $"There can't be more than {MostParameters} parameters.");
        AnimatorLayer[] layers = json.TryGetProperty("layers", out JsonElement items)
            ? [.. source.Items(items).Select(layer => ReadLayer(layer, name))]
            : [];
        return new AnimatorController(name, m_parameters, layers, m_pose);
    }

    private AnimatorParameter ReadParameter(JsonProperty field)
    {
        string[] words = source.Text(field.Value).Split(' ');
        string start = words.Length > 1 ? words[1] : "0";
        double value = 0;
        // The words true and false suit only a bool and leave value at 0; other starts must parse
        // as a number. So "float 1.5" starts at 1.5, "trigger" at 0, "bool true" at 1 through the
        // return below, and "int true" is refused.
        bool isKnown = Enum.TryParse(words[0], ignoreCase: true, out AnimatorParameterType type) && words.Length <= 2
            && (start is "true" or "false" ? type == AnimatorParameterType.Bool : TryParse(start, out value));
        if (!isKnown)
            throw source.Fault(field.Value, "Expected int, float, bool or trigger, and perhaps a first value.");
        return new AnimatorParameter(field.Name, type, start == "true" ? 1 : value);
    }

    private AnimatorLayer ReadLayer(JsonElement json, string controllerName)
    {
        source.Expect(json, "weight", "any", "states");
        if (!json.TryGetProperty("states", out JsonElement stateFields) || !source.Fields(stateFields).Any())
            throw source.Fault(json, "A layer needs states.");
        // Names are gathered before any state is read, so a transition can lead to a state further
        // down. Names and states come from the same enumeration, which makes an index in one valid
        // in the other.
        string[] names = [.. source.Fields(stateFields).Select(s => s.Name)];
        AnimatorState[] states = [.. source.Fields(stateFields).Select(s => ReadState(s, names, controllerName))];
        // Transitions under "any" have no single clip they start from, so null is passed and the
        // check of "exit" against the clip's end is left out for them.
        return new AnimatorLayer(
            json.TryGetProperty("weight", out JsonElement weight) ? source.Number(weight) : 1f,
            states,
            json.TryGetProperty("any", out JsonElement any) ? ReadTransitions(any, names, null) : []);
    }

    private AnimatorState ReadState(JsonProperty field, string[] names, string controllerName)
    {
        JsonElement json = field.Value;
        source.Expect(json, "clip", "speed", "start", "time", "next");
        AnimationClip clip = ReadClip(json, $"{controllerName}/{field.Name}");
        // Without "speed" the factor is a constant 1, without "start" a constant 0, and without
        // "time" the index is -1, which lets the clip run by itself.
        return new AnimatorState(
            field.Name,
            clip,
            m_pose.Add(clip),
            json.TryGetProperty("speed", out JsonElement speed) ? ReadFactor(speed) : new AnimatorFactor(1f),
            json.TryGetProperty("start", out JsonElement start) ? ReadFactor(start) : new AnimatorFactor(0f),
            json.TryGetProperty("time", out JsonElement time) ? FindParameter(time, source.Text(time)) : -1,
            json.TryGetProperty("next", out JsonElement next) ? ReadTransitions(next, names, clip) : []);
    }

    /// <summary>A state without a clip shows the original pose.</summary>
    private AnimationClip ReadClip(JsonElement state, string name)
    {
        // An empty clip of one second, with no tracks to move anything. Because it loops, a
        // transition out of it may have an "exit" above 1.
        if (!state.TryGetProperty("clip", out JsonElement json))
            return new AnimationClip(name, 1f, isLooping: true, []);
        // An object is a clip written inside the state and is named after controller and state,
        // such as "door/Open"; text is the name of a clip asset.
        if (json.ValueKind == JsonValueKind.Object)
            return m_clips.Read(name, json);
        try
        {
            return assets.Get<AnimationClip>(source.Text(json));
        }
        catch (AssetException exception)
        {
            // Rethrown as a fault of this element, so that the message leads to the state that
            // names the clip and not just to the asset.
            throw source.Fault(json, exception.Message);
        }
    }

    private AnimatorTransition[] ReadTransitions(JsonElement json, string[] states, AnimationClip? clip) =>
        [.. source.Items(json).Select(item => ReadTransition(item, states, clip))];

    private AnimatorTransition ReadTransition(JsonElement json, string[] states, AnimationClip? clip)
    {
        source.Expect(json, "to", "if", "exit", "blend");
        if (!json.TryGetProperty("to", out JsonElement to) || Array.IndexOf(states, source.Text(to)) < 0)
            throw source.Fault(json, $"Expected \"to\" with one of the layer's states: {string.Join(", ", states)}.");
        // The text is cut at commas and the pieces trimmed, so "Tap, level >= 2" gives two
        // conditions.
        AnimatorCondition[] conditions = json.TryGetProperty("if", out JsonElement all)
            ? [.. source.Text(all).Split(',', StringSplitOptions.TrimEntries).Select(text => ReadCondition(all, text))]
            : [];
        float? exit = json.TryGetProperty("exit", out JsonElement exitField) ? source.Number(exitField) : null;
        // Exit counts in lengths of the clip: 1.5 means halfway through the second round, which a
        // clip that doesn't loop never reaches. Exactly 1, its end, is allowed. A missing exit is
        // null, and the comparison is then false.
        if (exit > 1f && clip is { IsLooping: false })
            throw source.Fault(exitField, "The clip has no second round.");
        // With neither of the two, nothing would say when the transition is due.
        if (exit is null && conditions.Length == 0)
            throw source.Fault(json, "A transition needs \"if\" or \"exit\".");
        // The target was found among the names above, so this index is never -1. HasTrigger is
        // worked out once here from the parameter types, and a negated "!Tap" counts as well.
        return new AnimatorTransition(
            Array.IndexOf(states, to.GetString()),
            conditions,
            conditions.Any(c => m_parameters[c.Parameter].Type == AnimatorParameterType.Trigger),
            exit,
            json.TryGetProperty("blend", out JsonElement blend) ? source.Number(blend) : 0f);
    }

    private AnimatorCondition ReadCondition(JsonElement where, string text)
    {
        // Split at single spaces, so operator and number need exactly one space around them.
        // "level>=2" stays one word and fails as an unknown parameter, and a parameter with a
        // space in its name can't be used in a condition.
        string[] words = text.Split(' ');
        if (words.Length == 1)
        {
            // A lone name is a comparison with 0, which works because true is kept as 1: "Tap"
            // becomes Tap != 0 and "!IsOpen" becomes IsOpen = 0. A number parameter can be tested
            // the same way, and -1 then counts as set.
            return text.StartsWith('!')
                ? new AnimatorCondition(FindParameter(where, text[1..]), AnimatorComparison.Equal, 0)
                : new AnimatorCondition(FindParameter(where, text), AnimatorComparison.NotEqual, 0);
        }

        return words.Length == 3 && s_comparisons.TryGetValue(words[1], out AnimatorComparison comparison) && TryParse(words[2], out double value)
            ? new AnimatorCondition(FindParameter(where, words[0]), comparison, value)
            : throw source.Fault(where, $"\"{text}\" is no condition such as Tap, !IsOpen or level >= 2.");
    }

    /// <summary>
    /// Text names a parameter that supplies the factor while the animator runs; a number is fixed,
    /// and its AnimatorFactor is made without a parameter.
    /// </summary>
    private AnimatorFactor ReadFactor(JsonElement json) =>
        json.ValueKind == JsonValueKind.String ? new AnimatorFactor(0f, FindParameter(json, json.GetString()!)) : new AnimatorFactor(source.Number(json));

    /// <summary>
    /// Compares names with exact case and returns the position in m_parameters. An unknown name
    /// ends the reading, so -1 never comes from here and stays free to mean "no parameter" in a
    /// state.
    /// </summary>
    private int FindParameter(JsonElement where, string name)
    {
        int index = Array.FindIndex(m_parameters, p => p.Name == name);
        return index >= 0 ? index : throw source.Fault(where, $"There is no parameter \"{name}\".");
    }

    /// <summary>
    /// The invariant culture makes "0.5" mean the same whatever the language of the machine.
    /// </summary>
    private static bool TryParse(string text, out double value) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
