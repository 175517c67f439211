/*
 * Finds a model by name once and keeps it until the host resets, so that repeated requests share
 * one object.
 */
namespace Ironvale.Game.Developer;

/// <summary>Models by name; levels that look alike share one.</summary>
internal static class StageModels
{
    private static readonly Dictionary<string, Model> s_Known = [];

    static StageModels() => Host.OnReset(static () => s_Known.Clear());

    public static Model Load(string name)
    {
        if (!s_Known.TryGetValue(name, out Model? model))
            s_Known[name] = model = Find(name) ?? throw new FileNotFoundException($"There is no model {name}");
        return model;
    }

    /// <summary>
    /// A plain model wins; otherwise the one on a template's skinned renderer is used.
    /// </summary>
    private static Model? Find(string name) =>
        Resources.Find<Model>(name) ?? Resources.Find<Template>(name)?.Get<SkinnedRenderer>()?.Model;
}
