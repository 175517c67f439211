using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Models;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>A card as a battle assembles it: its levels, its battle template and one of its models.</summary>
internal sealed record BattleUnit(IReadOnlyList<UnitData> Levels, Template Template, Template Model)
{
    public UnitData Card => Levels[0];

    public SceneObject Root => Template.Root;

    /// <summary>The shared assets of all its lists, whatever their requirements.</summary>
    public List<UnitProcess> Behaviours => field ??= [.. Root.Get<Unit>()?.Processes.References ?? []];

    public AnimatorAsset? Animator => Model.Root.GetBelow<Animator>(inactive: true)?.Asset;

    /// <summary>From the recipe, because the packed model is not opened for a mere reference.</summary>
    public HashSet<string> Joints => field ??= [.. ModelCatalogue.Build(ModelCatalogue.Find(Model.Name)).Joints.Select(joint => joint.Name)];

    /// <summary>One entry for each model of each card that has a battle template.</summary>
    public static IEnumerable<BattleUnit> All(ContentSet content) =>
        from card in Cards(content)
        let template = FindTemplate(content, card)
        let model = FindModel(content, card)
        where template != null && model != null
        group card by (card.m_Name, template, model) into levels
        select new BattleUnit([.. levels], levels.Key.template, levels.Key.model);

    public static IEnumerable<UnitData> CardsWithoutTemplate(ContentSet content) =>
        Cards(content).Where(card => FindTemplate(content, card) == null).DistinctBy(card => card.m_Name);

    public static IEnumerable<UnitData> CardsWithoutModel(ContentSet content) =>
        Cards(content).Where(card => FindModel(content, card) == null).DistinctBy(card => card.m_Name);

    /// <summary>The states that a trigger leads to, on any layer.</summary>
    public IEnumerable<AnimatorState> StatesOf(string trigger) =>
        from layer in Animator?.Layers ?? []
        from state in layer.States
        where state.Name.Split('/')[0] == trigger
        select state;

    public Problem Report(string subject, string message) => new(Template.Name, Card.m_Name, subject, message);

    private static IEnumerable<UnitData> Cards(ContentSet content) => [.. content.Tables.Soldiers.GetValues(), .. content.Tables.Buildings.GetValues()];

    private static Template? FindTemplate(ContentSet content, UnitData card) => content.Find<Template>($"{card.PrefabAssetName}_Battle01");

    private static Template? FindModel(ContentSet content, UnitData card) =>
        (card is BuildingData ? content.Find<Template>($"{card.ModelAssetName}_Model{CardNames.LevelToString(card.m_Level)}") : null)
        ?? content.Find<Template>($"{card.ModelAssetName}_Model01");
}
