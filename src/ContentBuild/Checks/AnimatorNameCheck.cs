using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>The game addresses states and parameters by name id, so ids must be unique within an animator.</summary>
internal sealed class AnimatorNameCheck : IContentCheck
{
    public IEnumerable<Problem> Check(ContentSet content) =>
        from found in content.All<AnimatorAsset>()
        let states = found.Asset.Layers.Select(layer => layer.States.Select(state => state.Name))
        from names in states.Append(found.Asset.Parameters.Select(parameter => parameter.Name))
        from same in names.GroupBy(name => NameId.Of(name)).Where(same => same.Count() > 1)
        select new Problem(found.Source.File, found.Source.Name, same.First(), $"has the same name id as {same.Last()}");
}
