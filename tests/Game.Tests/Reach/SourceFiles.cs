using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Ironvale.Game.Tests;

/// <summary>Finds the source files of an assembly's types and methods in its debug symbols.</summary>
internal sealed class SourceFiles
{
    /// <summary>Marks the list of files of a type without code, such as an interface.</summary>
    private static readonly Guid s_TypeFiles = new("932E74BC-DBA9-4478-8D46-0F32A7BAB3D3");

    /// <summary>Owns the memory that its reader reads.</summary>
    private readonly MetadataReaderProvider m_Provider;
    private readonly Dictionary<Type, string> m_Types = [];

    public SourceFiles(Assembly assembly) =>
        m_Provider = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(assembly.Location, ".pdb")));

    private MetadataReader Symbols => m_Provider.GetMetadataReader();

    /// <summary>The file that is named after the type, if it has several.</summary>
    public string GetFile(Type type)
    {
        if (!m_Types.TryGetValue(type, out string? file))
            m_Types[type] = file = GetFiles(type).MinBy(static path => Path.GetFileName(path).Length) ?? GetFile(type.DeclaringType!);
        return file;
    }

    /// <summary>Null for generated code.</summary>
    public (string File, int Line)? GetLine(MethodBase method, int offset)
    {
        var handle = (MethodDefinitionHandle)MetadataTokens.EntityHandle(method.MetadataToken);
        IEnumerable<SequencePoint> points = Symbols.GetMethodDebugInformation(handle).GetSequencePoints();
        SequencePoint[] lines = [.. points.Where(point => !point.IsHidden && !GetPath(point.Document).Contains("/obj/"))];
        if (lines.Length == 0)
            return null;
        SequencePoint line = lines.LastOrDefault(point => point.Offset <= offset, lines[0]);
        return (GetPath(line.Document), line.StartLine);
    }

    private IEnumerable<string> GetFiles(Type type)
    {
        foreach (MemberInfo member in type.GetMembers(MethodCode.DECLARED))
        {
            if (member is MethodBase method && GetLine(method, 0) is { } line)
                yield return line.File;
            else if (member is Type nested)
                foreach (string file in GetFiles(nested))
                    yield return file;
        }

        foreach (CustomDebugInformationHandle handle in Symbols.GetCustomDebugInformation(MetadataTokens.EntityHandle(type.MetadataToken)))
        {
            CustomDebugInformation data = Symbols.GetCustomDebugInformation(handle);
            if (Symbols.GetGuid(data.Kind) != s_TypeFiles)
                continue;
            BlobReader files = Symbols.GetBlobReader(data.Value);
            while (files.RemainingBytes > 0)
                yield return GetPath(MetadataTokens.DocumentHandle(files.ReadCompressedInteger()));
        }
    }

    private string GetPath(DocumentHandle document) => Symbols.GetString(Symbols.GetDocument(document).Name).Replace('\\', '/');
}
