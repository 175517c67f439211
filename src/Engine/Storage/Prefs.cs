/*
 * Holds boxed ints, floats and strings in one dictionary that mirrors a JSON file. BeginLoad fills
 * it on a pool thread without a lock, so FinishLoad has to return before other members are used.
 * Setters only mark the data as changed; SaveWhenDue, called repeatedly, writes it once the due
 * time has passed, while Save writes at once.
 */
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>Small persistent values on this machine: numbers and strings by key.</summary>
public static class Prefs
{
    private const string FILE = "preferences.json";
    private const double SAVE_DELAY = 2, PAUSE_AFTER_FAILURE = 30;

    private static readonly Dictionary<string, object> s_Values = [];
    private static Task s_Loading = Task.CompletedTask;
    private static bool s_IsChanged;
    private static double s_Due;

    public static int GetInt(string key, int fallback = 0) => Get(key, fallback);

    public static float GetFloat(string key, float fallback = 0) => Get(key, fallback);

    public static string GetText(string key, string fallback = "") => Get(key, fallback);

    public static void SetInt(string key, int value) => Set(key, value);

    public static void SetFloat(string key, float value) => Set(key, value);

    public static void SetText(string key, string value) => Set(key, value);

    public static bool Has(string key) => s_Values.ContainsKey(key);

    public static void Delete(string key) => s_IsChanged |= s_Values.Remove(key);

    /// <summary>Writes changes now; otherwise they are saved automatically after a short delay.</summary>
    public static void Save()
    {
        if (!s_IsChanged)
            return;
        // A failed write leaves the change pending, so it is retried. After a write at 100 s, the
        // next automatic one comes no sooner than 102 s, or 130 s if it failed.
        s_IsChanged = !Files.WriteText(FILE, Json.Write(s_Values, indented: true));
        s_Due = Time.RealNow + (s_IsChanged ? PAUSE_AFTER_FAILURE : SAVE_DELAY);
    }

    internal static void SaveWhenDue()
    {
        if (s_IsChanged && Time.RealNow >= s_Due)
            Save();
    }

    /// <summary>Reads the file while the window opens.</summary>
    internal static void BeginLoad() => s_Loading = Task.Run(Load);

    /// <summary>
    /// Blocks until loading is done and rethrows what Load didn't catch; returns at once if no load
    /// was begun.
    /// </summary>
    internal static void FinishLoad() => s_Loading.GetAwaiter().GetResult();

    private static void Load()
    {
        s_Values.Clear();
        s_IsChanged = false;
        s_Due = 0;
        if (Files.ReadText(FILE) is not { } text)
            return;
        try
        {
            foreach ((string key, JsonElement value) in Json.Read<Dictionary<string, JsonElement>>(text) ?? [])
                s_Values[key] = ToValue(value);
        }
        catch (Exception problem) when (problem is JsonException or FormatException or InvalidOperationException)
        {
            // One unusable value, such as true or an integer beyond 32 bits, resets everything, so
            // entries read before it are dropped too.
            s_Values.Clear();
            Files.WriteText(FILE + ".damaged", text);
            Log.Error($"The preferences can't be read and are reset; the old file is kept as {FILE}.damaged");
        }
    }

    /// <summary>Integers are written without a decimal point, floats with one.</summary>
    private static object ToValue(JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? value.GetString()!
        : value.GetRawText().AsSpan().ContainsAny(".eE") ? (object)value.GetSingle()
        : value.GetInt32();

    /// <summary>
    /// A value of another type counts as missing: GetFloat on a stored int returns the fallback.
    /// </summary>
    private static T Get<T>(string key, T fallback) => s_Values.TryGetValue(key, out object? value) && value is T known ? known : fallback;

    private static void Set(string key, object value)
    {
        // Setting an equal value causes no write. Equals also compares the type, so a float 1
        // replaces an int 1.
        if (s_Values.TryGetValue(key, out object? known) && known.Equals(value))
            return;
        s_Values[key] = value;
        s_IsChanged = true;
    }
}
