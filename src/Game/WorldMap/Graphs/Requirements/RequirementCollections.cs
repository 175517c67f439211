/*
 * Gives branches and groups their shared operations as extension members over the Requirements
 * list. Lookups and changes touch the direct members, while GetRequirementsWithChildren also
 * descends into nested groups. Combine applies the owner's rule to whatever sequence the caller
 * passes: a branch passes its direct members, a group its flattened subtree.
 */
namespace Ironvale.Game.Graph;

/// <summary>Lists, changes and evaluates the requirements of a branch or a group.</summary>
public static class RequirementCollections
{
    extension(IRequirementCollection owner)
    {
        public int RequirementCount => owner.Requirements.Count;

        public bool HasRequirements => owner.Requirements.Count > 0;

        public IEnumerable<Requirement> GetRequirements() => owner.Requirements.Forward();

        public IEnumerable<Requirement> GetRequirementsReverse() => owner.Requirements.Backward();

        /// <summary>Each group is followed by everything in it.</summary>
        public IEnumerable<Requirement> GetRequirementsWithChildren() => owner.GetRequirements()
            .SelectMany(static member => ((member as RequirementGroup)?.GetRequirementsWithChildren() ?? []).Prepend(member));

        // Reversed, the members of a group come before the group itself.
        public IEnumerable<Requirement> GetRequirementsWithChildrenReverse() => owner.GetRequirementsWithChildren().Reverse();

        // A duplicate is ignored silently. Owner and Parent aren't set here but by NodeGraph.Link.
        public void AddRequirement(Requirement requirement) => owner.Requirements.AddUnique(requirement);

        public void RemoveRequirement(Requirement requirement) => owner.Requirements.Remove(requirement);

        public bool ContainsRequirement(Requirement requirement) => owner.Requirements.Contains(requirement);

        /// <summary>Matches the exact class, unlike the generic form.</summary>
        public Requirement? GetRequirementOfType(Type type) => owner.Requirements.Find(member => member.GetType() == type);

        public T? GetRequirementOfType<T>()
            where T : Requirement => owner.Requirements.OfType<T>().FirstOrDefault();

        public bool ContainsRequirementType(Type type) => owner.GetRequirementOfType(type) != null;

        public bool ContainsRequirementType<T>()
            where T : Requirement => owner.GetRequirementOfType<T>() != null;

        // Without tests, All gives true and Any gives false. An All group that holds A and an Any
        // group of B and C tests A, the inner group, B and C, so meeting A and B isn't enough.
        internal bool Combine(IEnumerable<Requirement> tests, INodeGraphContext context) => owner.RequirementType == MeetRequirementType.All
            ? tests.All(test => test.MeetsRequirements(context))
            : tests.Any(test => test.MeetsRequirements(context));
    }
}
