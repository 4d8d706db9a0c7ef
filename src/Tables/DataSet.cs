using System.Diagnostics.CodeAnalysis;
using GameFramework;

namespace Zelk.Tables;

/// <summary>One loaded table: its rows in file order, and by id.</summary>
public sealed class DataSet<T> where T : TableDataBase
{
    private readonly Dictionary<int, T> dataDic = [];
    private IReadOnlyList<T> dataList = [];

    public void SetData(IReadOnlyList<T>? list)
    {
        var name = typeof(T).Name;
        if (list is not { Count: > 0 })
        {
            TableDataSystem.Host.LogError($"数据集{name}在赋值时，源数据为空");
            return;
        }

        dataList = list.ToArray().AsReadOnly();
        dataDic.Clear();
        foreach (var row in list)
            if (!dataDic.TryAdd(row.ID, row))
                TableDataSystem.Host.LogError($"表{name}中存在重复的id:{row.ID}");
    }

    /// <returns>All rows in file order, rows with a repeated id included.</returns>
    public IReadOnlyList<T> GetAllData() => dataList;

    /// <returns>The first row with this id, or none.</returns>
    public T? GetDataByID(int id) => dataDic.GetValueOrDefault(id);

    public bool TryGetDataByID(int id, [NotNullWhen(true)] out T? data) => dataDic.TryGetValue(id, out data);
}
