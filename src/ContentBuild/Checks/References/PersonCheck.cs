namespace Ironvale.ContentBuild.Checks;

/// <summary>Everybody who appears beside a page exists; otherwise their place would stay empty.</summary>
internal sealed class PersonCheck : ReferenceCheck<PersonNameAttribute>
{
    protected override string? FindError(Reference reference, ContentSet content) =>
        content.Tables.Soldiers.GetValues().Any(soldier => soldier.m_Name == reference.Name && soldier.m_Class != SoldierClass.Vehicle)
            ? null
            : $"there is no hero or trooper {reference.Name}";
}
