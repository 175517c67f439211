using System.Reflection;

namespace Ironvale.Rules;

/// <summary>All sheets of the game and the classes of their rows.</summary>
public static class Sheets
{
    public static IEnumerable<(string Name, Type Row)> All =>
        from type in typeof(Sheets).Assembly.GetTypes()
        let sheet = type.GetCustomAttribute<SheetAttribute>()
        where sheet != null
        from name in sheet.Names
        select (name, type);

    public static string[] NamesOf(Type row) =>
        row.GetCustomAttribute<SheetAttribute>()?.Names ?? throw new ArgumentException($"{row.Name} names no sheet");
}
