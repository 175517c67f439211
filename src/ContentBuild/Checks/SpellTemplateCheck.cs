using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every spell has a template of its name with the component that casts it.</summary>
internal sealed class SpellTemplateCheck : IContentCheck
{
    public IEnumerable<Problem> Check(ContentSet content) =>
        from name in content.Tables.Spells.GetValues().Select(spell => spell.m_Name).Distinct()
        where content.Find<Template>(name)?.Get<BaseSpell>() == null
        select Problem.At($"bundles/spells/{name}.json", 1, $"This file must be a template with a component derived from {nameof(BaseSpell)}");
}
