/*
 * Gathers marked names into one list from three places: authored assets, the cells of the design
 * sheets, and the constants of the game's assemblies. Assets are walked by reflection, where
 * AddMembers and AddNested call each other to descend into nested records. Each route ends in Add,
 * which turns a value into references and drops empty names. The list and the cache of members
 * belong to one finder, which FindAll creates anew for each call.
 */
using System.Collections;
using System.Reflection;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Collects every value marked with a <see cref="ReferenceAttribute"/>: in authored content, tables and constants.</summary>
internal sealed class ReferenceFinder
{
    private const BindingFlags CONSTANTS = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<Reference> m_Found = [];
    /// <summary>
    /// Filled by MembersOf, so that reflection runs once per type however many records of that type
    /// the content holds.
    /// </summary>
    private readonly Dictionary<Type, (AuthoredMember Member, ReferenceAttribute? Mark)[]> m_Members = [];

    public static List<Reference> FindAll(ContentSet content)
    {
        var finder = new ReferenceFinder();
        finder.AddAssets(content);
        finder.AddTables(content.Design);
        foreach (Assembly assembly in Game.GameWorld.Assemblies)
            finder.AddConstants(assembly);
        return finder.m_Found;
    }

    private void AddAssets(ContentSet content)
    {
        foreach ((AssetSource source, SceneObject root) in content.AllRoots())
        {
            foreach (Component component in root.GetAllBelow<Component>(inactive: true))
                AddMembers(component, source.File, component);
        }

        foreach ((AssetSource source, DataAsset asset) in content.All<DataAsset>())
            AddMembers(asset, source.File, asset);
        foreach ((AssetSource source, AnimatorAsset animator) in content.All<AnimatorAsset>())
        {
            // The names are read from the behaviour, but the animator is passed on as their owner.
            foreach (StateBehaviour behaviour in animator.Layers.SelectMany(layer => layer.States).SelectMany(state => state.Behaviours))
                AddMembers(behaviour, source.File, animator);
        }
    }

    private void AddTables(Data.DesignSheets design)
    {
        // Text keys in tables have been checked with the tables.
        foreach ((Cell cell, ReferenceAttribute mark) in Cell.Marked<ReferenceAttribute>(design).Where(found => found.Mark is not TextKeyAttribute))
            Add(mark, cell.Value, cell.Sheet, cell.Field, null);
    }

    private void AddConstants(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes())
        {
            // Only const fields are literal. GetRawConstantValue below would throw on a static
            // readonly one.
            foreach (FieldInfo constant in type.GetFields(CONSTANTS).Where(field => field.IsLiteral))
            {
                // A mark on the constant itself wins over one on its class, which covers all other
                // constants declared there.
                if ((constant.GetCustomAttribute<ReferenceAttribute>() ?? type.GetCustomAttribute<ReferenceAttribute>()) is { } mark)
                    Add(mark, constant.GetRawConstantValue(), type.Name + ".cs", constant, null);
            }
        }
    }

    private void AddMembers(object record, string source, EngineObject owner)
    {
        // The runtime type is used, so members of a derived record are seen even where the field
        // that holds it has a base type.
        foreach ((AuthoredMember member, ReferenceAttribute? mark) in MembersOf(record.GetType()))
        {
            // A marked member is taken as names and not searched further; only unmarked ones are
            // searched for records inside them.
            if (mark != null)
                Add(mark, member.Get(record), source, member.Info, owner);
            else
                AddNested(member.Get(record), source, owner);
        }
    }

    /// <summary>Other assets and components are not followed; each is visited separately. An asset without a name is written in place.</summary>
    private void AddNested(object? value, string source, EngineObject owner)
    {
        // Lists are opened at any depth, and each entry is judged by itself.
        if (value is IList list)
        {
            foreach (object? entry in list)
                AddNested(entry, source, owner);
        }
        else if (value is DataAsset { Name: "" } or not (null or EngineObject or Enum) && Game.GameWorld.Assemblies.Contains(value.GetType().Assembly))
        {
            AddMembers(value, source, owner);
        }
    }

    private void Add(ReferenceAttribute mark, object? value, string source, MemberInfo member, EngineObject? owner)
    {
        // A string is no sequence of strings, so it becomes a single name, while a list gives one
        // reference per entry: "a", "", "b" yields two. A null value becomes one null entry, which
        // the filter drops.
        IEnumerable<string?> names = value as IEnumerable<string?> ?? [value?.ToString()];
        foreach (string? name in names.Where(name => !string.IsNullOrEmpty(name)))
            m_Found.Add(new Reference(mark, name!, source, $"{member.DeclaringType!.Name}.{member.Name}", owner));
    }

    private (AuthoredMember, ReferenceAttribute?)[] MembersOf(Type type)
    {
        if (!m_Members.TryGetValue(type, out (AuthoredMember, ReferenceAttribute?)[]? members))
        {
            members = [.. AuthoredType.Of(type).Members.Select(member => (member, member.Info.GetCustomAttribute<ReferenceAttribute>()))];
            m_Members[type] = members;
        }

        return members;
    }
}
