namespace Ironvale.Game.Developer;

/// <summary>Models by name: packed ones, or files that the content tool baked into <c>content/models</c>.</summary>
internal static class StageModels
{
    private static readonly Dictionary<string, Model> s_Known = [];

    static StageModels() => Host.OnReset(static () => s_Known.Clear());

    public static Model Load(string name)
    {
        if (!s_Known.TryGetValue(name, out Model? model))
            s_Known[name] = model = Resources.Load<Model>("Models/" + name) ?? ReadFile(name);
        return model;
    }

    private static Model ReadFile(string name) =>
        ModelFile.Read(File.ReadAllBytes(Path.Combine(Resources.Folder, "models", name + ".model")));
}
