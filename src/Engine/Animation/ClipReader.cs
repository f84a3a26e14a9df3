/*
 * Builds an AnimationClip from its JSON, whether that is a file of its own or an object held by an
 * animator state. Read collects tracks and events first, because the clip's length follows from
 * the latest of their times unless it is given. Each track looks up its property once, and that
 * property then decides which JSON values its keys may have and which ease they get by default. A
 * property that isn't known here is let through if its name has a dot, and its values are then
 * judged by their JSON form alone.
 */
using System.Numerics;
using System.Text.Json;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Reads clips. A track is named by the path of its object and a property, "sail/flag:rotation", and lists keys of time,
/// value and the ease to the next key. An event lists its time, the method and perhaps an argument.
/// </summary>
internal sealed class ClipReader(JsonSource source, AssetStore assets)
{
    public AnimationClip Read(string name, JsonElement json)
    {
        source.Expect(json, "length", "loop", "tracks", "events");
        ClipTrack[] tracks = json.TryGetProperty("tracks", out JsonElement trackFields)
            ? [.. source.Fields(trackFields).Select(field => ReadTrack(field.Name, field.Value))]
            : [];
        ClipEvent[] events = json.TryGetProperty("events", out JsonElement eventItems)
            ? [.. source.Items(eventItems).Select(ReadEvent)]
            : [];
        // Keys ascend, so the last key of each track is its latest. With keys up to 1.5 s and an
        // event at 2 s the result is 2; without tracks and events it is 0.
        float lastTime = tracks.Select(t => t.Keys[^1].Time).Concat(events.Select(e => e.Time)).DefaultIfEmpty().Max();
        // A still pose takes as long as anything: a second.
        float length = lastTime > 0f ? lastTime : 1f;
        if (json.TryGetProperty("length", out JsonElement lengthField))
        {
            length = source.Number(lengthField);
            // A longer length is fine and holds the last values until the end; a shorter one would
            // cut off keys or events. The first test still matters when lastTime is 0, where it
            // refuses a length of 0.
            if (length <= 0f || length < lastTime)
                throw source.Fault(lengthField, $"The clip can't end before {lastTime} s.");
        }

        return new AnimationClip(name, length, json.TryGetProperty("loop", out JsonElement loop) && source.Flag(loop), tracks, events);
    }

    private ClipTrack ReadTrack(string target, JsonElement json)
    {
        // "sail/flag:rotation" splits into the path "sail/flag" and the property "rotation".
        // Without a colon the index is -1, so the whole text is the property and the path is
        // empty, which means the animator's own object.
        int colon = target.LastIndexOf(':');
        string name = target[(colon + 1)..];
        AnimatedProperty? property = AnimatedProperties.WithName(name).FirstOrDefault();
        // The fields of game components are only known where the game runs.
        if (property is null && !name.Contains('.'))
            throw source.Fault(json, $"Nothing has a property \"{name}\" to animate.");

        List<ClipKey> keys = [];
        foreach (JsonElement item in source.Items(json))
        {
            ClipKey key = ReadKey(item, property);
            // Equal times are refused too. ClipTrack.Evaluate walks the keys until one lies after
            // the time asked for, and Read takes the last one as the latest, so both rely on this
            // order.
            if (keys.Count > 0 && key.Time <= keys[^1].Time)
                throw source.Fault(item, "Keys must follow each other in time.");
            keys.Add(key);
        }

        // ClipTrack reads its first key and Read its last without asking whether there is one.
        if (keys.Count == 0)
            throw source.Fault(json, "A track needs a key.");
        return new ClipTrack(colon < 0 ? "" : target[..colon], name, [.. keys]);
    }

    private ClipKey ReadKey(JsonElement json, AnimatedProperty? property)
    {
        JsonElement[] parts = [.. source.Items(json)];
        if (parts.Length is not (2 or 3))
            throw source.Fault(json, "Expected a key as [time, value] or [time, value, ease].");
        // A switch holds its value until the next key, since anything between off and on has no
        // meaning for it. A property unknown here gets the smooth ease even if its values are true
        // and false, so such a track has to name its ease.
        KeyEase ease = parts.Length == 3 ? ReadEase(parts[2])
            : property?.Kind is PropertyKind.Switch ? KeyEase.Hold
            : KeyEase.Smooth;
        return new ClipKey(source.Number(parts[0]), ReadValue(parts[1], property), ease);
    }

    private KeyEase ReadEase(JsonElement json)
    {
        // Two numbers are the slopes of a custom ease; anything else must be the name of one.
        if (json.ValueKind == JsonValueKind.Array && json.GetArrayLength() == 2)
            return new KeyEase(source.Number(json[0]), source.Number(json[1]));
        return KeyEase.TryGet(source.Text(json), out KeyEase ease)
            ? ease
            : throw source.Fault(json, $"There is no such ease, but {string.Join(", ", KeyEase.Names)}, or two slopes.");
    }

    private AnimatedValue ReadValue(JsonElement json, AnimatedProperty? property)
    {
        // Must come before the switch below, which would take the asset's name for a colour.
        if (property?.Kind == PropertyKind.Asset)
            return ReadAsset(json, property);
        // A known property admits only the forms that suit its kind and size, and a mismatch falls
        // through to the fault. For an unknown one each of these forms passes: true becomes 1,
        // text is read as a hex colour and an array as a vector.
        switch (json.ValueKind)
        {
            case JsonValueKind.True or JsonValueKind.False when property is null or { Kind: PropertyKind.Switch }:
                return new AnimatedValue(json.GetBoolean() ? 1f : 0f);
            case JsonValueKind.Number when property is null or { Kind: not PropertyKind.Switch }:
                return new AnimatedValue(source.Number(json));
            case JsonValueKind.String when property is null or { Size: 4 }:
                return ReadColor(json);
            case JsonValueKind.Array when property is null || json.GetArrayLength() == property.Size:
                // Vector4 needs four numbers, however many the array has. The bound of 4 matters
                // for unknown properties, whose array length nothing has checked.
                Span<float> numbers = stackalloc float[4];
                for (int i = 0; i < Math.Min(json.GetArrayLength(), 4); i++)
                    numbers[i] = source.Number(json[i]);
                return new AnimatedValue(new Vector4(numbers));
            default:
                throw source.Fault(json, "The property doesn't take such a value.");
        }
    }

    private AnimatedValue ReadColor(JsonElement json)
    {
        try
        {
            return new AnimatedValue(Color.FromHex(json.GetString()!));
        }
        catch (FormatException exception)
        {
            throw source.Fault(json, exception.Message);
        }
    }

    private AnimatedValue ReadAsset(JsonElement json, AnimatedProperty property)
    {
        try
        {
            // Only the asset counts here, so the numbers stay at their default; ClipTrack.Evaluate
            // takes the asset of the earlier key and doesn't blend it.
            return new AnimatedValue(default, property.LoadAsset(assets, source.Text(json)));
        }
        catch (AssetException exception)
        {
            throw source.Fault(json, exception.Message);
        }
    }

    private ClipEvent ReadEvent(JsonElement json)
    {
        JsonElement[] parts = [.. source.Items(json)];
        if (parts.Length is not (2 or 3))
            throw source.Fault(json, "Expected an event as [time, method] or [time, method, argument].");
        float time = source.Number(parts[0]);
        if (time < 0f)
            throw source.Fault(parts[0], "An event can't come before the clip.");
        return new ClipEvent(time, source.Text(parts[1]), parts.Length == 3 ? ReadArgument(parts[2]) : null);
    }

    /// <summary>
    /// The JSON form decides the type that the method receives: 3 arrives as an int, 2.5 and also
    /// 3.0 as a float. The integer case must stand before the general one, or whole numbers would
    /// become floats as well.
    /// </summary>
    private object ReadArgument(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.String => json.GetString()!,
        JsonValueKind.True or JsonValueKind.False => json.GetBoolean(),
        JsonValueKind.Number when json.TryGetInt32(out int number) => number,
        _ => source.Number(json),
    };
}
