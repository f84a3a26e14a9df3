using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

public abstract partial class Variable
{
    private static IReadOnlyList<Variable> s_variables = [];
    private static Dictionary<string, Variable>? s_variablesByName;

    /// <summary>Carries the changes of variables that <see cref="Config"/> can't keep, each on the channel of its key.</summary>
    public static EventManager EventManager { get; private set; } = new(0);

    private static Dictionary<string, Variable> VariablesByName
    {
        get
        {
            Initialize();
            return s_variablesByName;
        }
    }

    /// <summary>Loads all variables and gives them their first values. The first look-up does it as well.</summary>
    [MemberNotNull(nameof(s_variablesByName))]
    public static void Initialize()
    {
        if (s_variablesByName is not null)
            return;
        s_variablesByName = new Dictionary<string, Variable>(StringComparer.Ordinal);
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_variablesByName = null);
        s_variables = EngineHost.Current.Assets.GetAll<Variable>("Variables");
        EventManager = new EventManager(s_variables.Count);
        for (int i = 0; i < s_variables.Count; i++)
        {
            Variable variable = s_variables[i];
            variable.Key = i + 1;
            s_variablesByName[variable.Name] = variable;
            try
            {
                variable.RuntimeInitialize();
            }
            catch (Exception exception)
            {
                Log.Exception(new InvalidOperationException($"Failed to initialize variable {variable.Name}", exception));
            }
        }
    }

    /// <summary>
    /// Gives every variable its saved or default value again, after the save was emptied. Whatever else was set in this
    /// run alone is forgotten too.
    /// </summary>
    public static void ReloadVariableValues()
    {
        Initialize();
        Config.ForgetRuntimeValues();
        foreach (Variable variable in s_variables)
            variable.RuntimeInitialize();
    }

    /// <summary>The keys in <see cref="Config"/> under which the player's own values stand.</summary>
    internal static IEnumerable<string> GetPersistentConfigNames()
    {
        Initialize();
        return s_variables.Where(static variable => variable.IsPersistent).Select(static variable => variable.ConfigName);
    }

    /// <typeparam name="T">The variable's class.</typeparam>
    /// <exception cref="KeyNotFoundException">There is no such variable.</exception>
    public static T Get<T>(string name)
        where T : Variable => (T)VariablesByName[name];

    /// <inheritdoc cref="Get{T}(string)"/>
    public static T Get<T>(int key)
        where T : Variable
    {
        Initialize();
        return key > 0 && key <= s_variables.Count ? (T)s_variables[key - 1] : throw new KeyNotFoundException($"There is no variable {key}.");
    }

    /// <typeparam name="T">The type of the variable's value.</typeparam>
    /// <exception cref="KeyNotFoundException">There is no such variable.</exception>
    public static Variable<T> GetGeneric<T>(int key) => Get<Variable<T>>(key);

    /// <summary>Listens on the variables' bus, which tells the old value too, and also of variables that keep out of <see cref="Config"/>.</summary>
    public static void AddValueChangedListener<T>(Variable<T> variable, IEventHandler<ChangeEvent<T>> handler, Priority priority) =>
        EventManager.AddListener(handler, priority, variable.Key);

    public static void RemoveValueChangedListener<T>(Variable<T>? variable, IEventHandler<ChangeEvent<T>> handler)
    {
        if (variable is not null)
            EventManager.RemoveListener(handler, variable.Key);
    }

    /// <summary>Drops all listeners of the variables' bus.</summary>
    public static void DisposeStatic() => EventManager.Clear();

    /// <summary>The value of the variable, or the default if there is none of that name and type.</summary>
    public static T GetValue<T>(string name, T defaultValue)
    {
        if (TryGetValue(name, out T? value))
            return value!;
        Log.Warning($"Variable {name} does not exist or is not of type {typeof(T).Name}. Returning default.");
        return defaultValue;
    }

    public static bool TryGetValue<T>(string name, [MaybeNullWhen(false)] out T value)
    {
        var variable = VariablesByName.GetValueOrDefault(name) as Variable<T>;
        value = variable is null ? default : variable.Value;
        return variable is not null;
    }
}
